/*
 * Makes the school edition's types known to the engine in one call, grouped by service, login and
 * menu, chat, comments and commands. It creates and connects nothing, so a new type of this kind
 * has to be added to one of the lists.
 */
#include "online/school/register_school.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/pull_to_refresh.h"
#include "engine/ui/controls/text_input.h"
#include "engine/ui/label.h"
#include "online/school/api/school_network_handler.h"
#include "online/school/screens/display_school_chat.h"
#include "online/school/screens/display_school_comments.h"
#include "online/school/screens/message_forms.h"
#include "online/school/screens/school_commands.h"
#include "online/school/screens/school_login.h"
#include "online/school/screens/school_menu_manager.h"
#include "online/school/screens/school_register.h"

namespace Tovrik::Wrenfold {

void RegisterSchool() {
    using namespace School;
    Engine::Register<SchoolNetworkService, SchoolNetworkHandler, SchoolErrorHandler>();
    Engine::Register<SchoolLogin, SchoolRegister, SchoolMenuManager, OverlaySchoolCanvas>();
    // DisplaySchoolChat looks for a UIChatMessage on the rows it spawns, so the row type is
    // registered together with the list.
    Engine::Register<MyScrollView, ScrollViewPopulater, DisplaySchoolChat, UIChatMessage, WriteChatReply>();
    Engine::Register<DisplaySchoolComments, UISchoolComment, WriteCommentAnswer>();
    Engine::Register<OnlyInSchoolEdition, ShowSchoolMenu, BackToSchool, LoadSchoolLanguage, HideInSchool, ShowInSchool,
                     SchoolTestFunctions>();
}

}  // namespace Tovrik::Wrenfold
