namespace Brelta.Client;

/// <summary>Signs the player in with a Google account, where the operator has set one up.</summary>
public sealed partial class GoogleAccountHandler
{
    string webClientId = "";

    public bool IsConfigured => webClientId != "";

    public void Configure() => webClientId = StackwellRuntime.Config?.GoogleWebClientId ?? "";
}
