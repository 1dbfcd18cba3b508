#pragma once

#include "framework/core/managed_behaviour.h"
#include "presentation/styles/style_setting.h"

namespace Vantor::Style {

class IStyled {
  public:
    virtual ~IStyled() = default;
    virtual void OnStyleChanged() = 0;
};

namespace StyleManager {

inline constexpr std::string_view OnStyleChanged = "OnStyleChanged";

Engine::CallbackList<void()>& StyleChanged();
/// Styles it now, and at each change for as long as that component lives.
void AddOnStyleChangedEvent(IStyled& styled);
/// After a style was changed.
inline void InvokeOnStyleChanged() { StyleChanged()(); }

}  // namespace StyleManager

/// What styled labels and images share: their shadow and outline.
class AbstractStyledGraphic : public ManagedBehaviour, public virtual IStyled {
  public:
    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("shadow", &AbstractStyledGraphic::_shadow).Field("outline", &AbstractStyledGraphic::_outline);
    }

  protected:
    void OnStart() override;
    /// What the scene does not name is looked for on the object.
    void OnReset() override;
    /// False, and reported, without a style.
    bool StyleEffects(const GraphicStyleSetting* setting);

  private:
    Engine::Ref<Engine::Shadow> _shadow;
    Engine::Ref<Engine::Outline> _outline;
};

/// Gives a label or an image the look of a style, from its first frame on.
template <class T>
class StyledGraphic : public AbstractStyledGraphic {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractStyledGraphic::Describe(type);
        type.Field("graphic", &StyledGraphic::_graphic);
    }

  protected:
    void OnAwake() override { OnReset(); }
    void OnReset() override {
        AbstractStyledGraphic::OnReset();
        if (!_graphic) _graphic = GameObject()->template GetComponent<T>();
    }

    Engine::Ref<T> _graphic;
};

class StyledText : public StyledGraphic<Engine::Label> {
  public:
    const std::shared_ptr<Style::TextStyleSetting>& TextStyleSetting() const { return _textStyleSetting; }
    void TextStyleSetting(std::shared_ptr<Style::TextStyleSetting> setting);
    void OnStyleChanged() override;

    template <class Type>
    static void Describe(Type& type) {
        StyledGraphic::Describe(type);
        type.Field("textStyleSetting", &StyledText::_textStyleSetting);
    }

  private:
    std::shared_ptr<Style::TextStyleSetting> _textStyleSetting;
};

class StyledImage : public StyledGraphic<Engine::Image> {
  public:
    const std::shared_ptr<Style::ImageStyleSetting>& ImageStyleSetting() const { return _imageStyleSetting; }
    void ImageStyleSetting(std::shared_ptr<Style::ImageStyleSetting> setting);
    void OnStyleChanged() override;

    template <class Type>
    static void Describe(Type& type) {
        StyledGraphic::Describe(type);
        type.Field("imageStyleSetting", &StyledImage::_imageStyleSetting);
    }

  private:
    std::shared_ptr<Style::ImageStyleSetting> _imageStyleSetting;
};

}  // namespace Vantor::Style
