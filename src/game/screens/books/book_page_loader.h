#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/ui/controls/button.h"
#include "framework/core/managed_behaviour.h"

namespace Tovrik::Wrenfold {

class BookPageSpawner;
class BookPageTurner;
class PageRule;

/// Decides which pages a book has, and in which order.
class BookPageLoader : public Vantor::ManagedBehaviour {
  public:
    /// From the number of a bookmark to the index of its page.
    std::map<int, int> BookmarkPages;
    /// One for each number, each beside a `BookAutoFlip`.
    std::vector<Engine::Ref<Engine::Button>> BookmarkButtons;

    void LoadBook();
    virtual void LoadAllValidPages() = 0;
    virtual void LoadBookmarks() = 0;
    /// Aims each button at its page, and locks those without one.
    virtual void UpdateBookmarks();
    virtual int TotalPageCount();
    /// With `instant` it takes the place of the page that is there. An index without a page is reported.
    virtual void LoadPage(int index, Engine::Ref<Engine::Transform> parent, bool instant);
    virtual void LoadLeftPage(Engine::Ref<Engine::Transform> parent) = 0;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_bookPageSpawner", &BookPageLoader::_bookPageSpawner)
            .Field("_bookPageTurner", &BookPageLoader::_bookPageTurner)
            .Field("BookmarkButtons", &BookPageLoader::BookmarkButtons);
    }

  protected:
    void OnAwake() override;
    template <class TChapter>
    void BookmarkEach();

    Engine::Ref<BookPageSpawner> _bookPageSpawner;
    Engine::Ref<BookPageTurner> _bookPageTurner;
    std::vector<std::shared_ptr<PageRule>> _validPages;
};

/// A page for each photo and drawing of the player's, in the order in which they came.
class DiaryPageLoader : public BookPageLoader {
  public:
    void LoadAllValidPages() override;
    void LoadBookmarks() override;
    void LoadLeftPage(Engine::Ref<Engine::Transform> parent) override;
};

/// The pages that the story has unlocked.
class HistoricalPageLoader : public BookPageLoader {
  public:
    void LoadAllValidPages() override;
    void LoadBookmarks() override;
    void LoadLeftPage(Engine::Ref<Engine::Transform> parent) override;
};

}  // namespace Tovrik::Wrenfold
