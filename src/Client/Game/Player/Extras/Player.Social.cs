namespace Brelta.Client;

// What players do beside the game. The person at this device sees it at once and the others are told; the same operations
// show what others did when their message arrives (serveressage).
public partial class Player
{
    /// <summary>The person at this device holds the microphone button.</summary>
    bool isTalkingHere;

    /// <summary>There are others, or it looks as if there were.</summary>
    bool PlaysWithOthers => isOnline || IsFakeOnline;

    /// <summary>The seat's card leads to what one can do to its player.</summary>
    void PrepareSocial()
    {
        GameStickerCatalog.Instance.RegisterPlayerPacks(config.picStickerConfigList, config.textStickerConfigList);
        PrepareVoice();
        if (isThisPlayer || !PlaysWithOthers || playerDisplay.Live() is not { } card)
            return;
        card.ActiveThrowingItem(true, () => Manager?.thisPlayer?.OpenThrowingItemsForTarget(this));
        card.AddActionToAvataClick(ShowFriend);
    }

    bool IsVoiceChatActive => Manager is { isVoiceChatActive: true };

    public bool ThisPlayerIsConnected => Driver is { isReconnecting: false, isDisconnected: false };

    /// <summary>The button to talk, or the one on the card that mutes.</summary>
    public void PrepareVoice()
    {
        if (!PlaysWithOthers)
            return;
        if (thisPlayerUI.Live() is { } controls)
            PrepareVoice(controls.voiceHandler);
        else
            playerDisplay.Live()?.muteHandler.Initialize(GetThisPlayerUserId, IsVoiceChatActive);
    }

    void PrepareVoice(PlayerVoiceHandler button)
    {
        playerDisplay.Live()?.SetTalking(false);
        var serverHasASay = isOnline || Manager?.gameState.gameMode == GameMode.FakeOnline4Player;
        // Asking anew without a line would put the connection's error over the table.
        var info = serverHasASay ? ServiceLocator.Get<AllData>().GetCachedGameInfo() : null;
        button.Initialize(() => SetTalking(true), () => SetTalking(false), IsVoiceChatActive, () => ThisPlayerIsConnected, info?.voice_chat_available ?? true);
    }

    public void SendSticker(int stickerId, StickerPanel.StickerType stickerType, bool serveressage = false)
    {
        // Text stickers speak Persian.
        if (stickerType == StickerPanel.StickerType.Text && LocalizationManager.IsForeign)
            return;
        var catalog = GameStickerCatalog.Instance;
        if (stickerType == StickerPanel.StickerType.Text && catalog.GetTextStickerById(stickerId) is { } text)
            playerDisplay.Live()?.SendTextSticker(text.text);
        else if (stickerType == StickerPanel.StickerType.Pic && catalog.GetPicStickerById(stickerId) is { } picture)
            playerDisplay.Live()?.SendPicSticker(picture);

        Relay(serveressage, OpCodes.SendSicker, MatchDataJson.SendSicker(stickerId, stickerType, GetThisPlayerUserId));
    }

    public void OpenStickerPanel()
    {
        if (isThisPlayer)
            StickerPanel.OpenForPlayer(this);
    }

    /// <summary>Writes something into the chat of the match.</summary>
    public void SendChatMessage(string text)
    {
        GameUICache.GetOrLoadSync<GameChatPanel>()?.RecieveMessage(text, isThisPlayer: true, config);
        TrySetState(OpCodes.SendChatMessage, MatchDataJson.SendChatMessage(text, id, GetThisPlayerUserId));
    }

    public void SetTalking(bool isTalking, bool serveressage = false)
    {
        isTalkingHere = isTalking && !serveressage;
        playerDisplay.Live()?.SetTalking(isTalking);
        Relay(serveressage, OpCodes.SetTalking, MatchDataJson.SetTalking(isTalking, GetThisPlayerUserId));
    }

    /// <summary>
    /// Every entry of the server puts the light out, on every device, and who comes back has never seen it. Who still holds the
    /// button says so again.
    /// </summary>
    public void RenewTalkingMark() => SetTalking(isTalkingHere, serveressage: !isTalkingHere);

    /// <summary>Opens what is known of the player on this seat.</summary>
    public void ShowFriend() => Run(() => GameAvatarHolder.ShowProfile(config.playerInfo, IsBot));
}
