/*
 * Each page makes one panel and gives it to Opened, which sets it over the home background and
 * opens it shortly after. Panels that need a message or a callback pass their own way of opening;
 * the others fall back on UIPanel.Open. The panel is therefore in the tree before it opens.
 */
namespace Brelta.Gallery;

/// <summary>Panels that stand in a scene and open themselves.</summary>
static class ScenePanelPages
{
    static Node Opened(UIPanel panel, Action? open = null)
    {
        Host.Current.After(0.01, open ?? panel.Open);
        return new Node { Children = [new Background(Background.Home), panel] };
    }

    [Page]
    static Node PanelSettings() => Opened(new SettingHomePanel(new ConfirmationPanel()));

    [Page]
    static Node PanelConfirmation()
    {
        var panel = new ConfirmationPanel();
        return Opened(panel, () => panel.ShowConfirmation(() => { }, LocalizationManager.Get("game.sure_want_exit")));
    }

    [Page]
    static Node PanelError()
    {
        var panel = new ErrorPanel();
        return Opened(panel, () => panel.Open(LocalizationManager.Get("error.server_rejected")));
    }

    [Page]
    static Node PanelConnectionError()
    {
        var panel = new ConnectionErrorPanel();
        return Opened(panel, () => panel.Open(null, LocalizationManager.Get("error.home_connection")));
    }

    [Page]
    static Node PanelPrivacy()
    {
        var panel = new PrivacyPanel();
        // The text goes in at once, ahead of LoadPrivacy, which runs only after the delay.
        panel.SetTest(NoticePages.RulesText);
        return Opened(panel, panel.LoadPrivacy);
    }
}
