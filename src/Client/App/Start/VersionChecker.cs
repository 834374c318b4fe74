namespace Brelta.Client;

/// <summary>Keeps players of a version that the server no longer takes on a panel that leads to the store.</summary>
[Spare]
public sealed class VersionChecker : MessagePanel
{
    public int _version = 4;

    public VersionChecker() : base("rocket", Tone.Blue, "home.ok")
    {
        sheet.Add(okButton);
        okButton.Pressed = () => Host.OpenUrl(BreltaApp.StoreListingUrl);
    }

    public bool CheckVersion(int version, int lastStableVersion, bool forceUpdate) =>
        CheckVersion(new StoreVersionInfo { version = version, last_stable_version = lastStableVersion, forceUpdate = forceUpdate });

    /// <summary>False when this version may not play on; the panel is then open.</summary>
    public bool CheckVersion(StoreVersionInfo? record)
    {
        if (record is null || (!(record.version != _version && record.forceUpdate) && _version >= record.last_stable_version))
            return true;
        sheet.Message.SetLocalizedText("game.new_version_out_update_now");
        Open();
        return false;
    }
}
