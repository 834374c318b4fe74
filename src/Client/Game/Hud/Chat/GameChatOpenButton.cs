namespace Brelta.Client;

/// <summary>Opens the chat of the match, and says when there is something to read.</summary>
public sealed class GameChatOpenButton : IconButton
{
    readonly Badge notifObject = new() { Active = false };

    public GameChatOpenButton() : base("speech", Tone.Gold, ThisPlayerUI.ControlsHeight)
    {
        Add(notifObject);
        Pressed = OnClicked;
    }

    public static GameChatOpenButton? Instance => Single<GameChatOpenButton>.Current;

    protected override void OnCreated() => Single<GameChatOpenButton>.Replace(this);

    static void OnClicked() => GameUICache.GetOrLoadSync<GameChatPanel>()?.Open();

    public void SetNotifVisible(bool visible) => notifObject.Active = visible;
}
