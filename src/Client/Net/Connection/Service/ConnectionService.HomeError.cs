namespace Brelta.Client;

// A lost line outside a match: the loading, and over it, if the line isn't soon back, one error, with a retry and the way offline.
public sealed partial class ConnectionService
{
    public static string HomeConnectionErrorMessage => LocalizationManager.Get("error.home_connection");

    public static bool IsConnectionErrorPopupVisible => ErrorPopup_Connection.Instance is { IsShowing: true };

    public static bool IsAnyConnectionErrorPopupVisible => IsConnectionErrorPopupVisible || ErrorPopup.Instance is { IsShowing: true };

    /// <summary>The error for a line that was lost at home has still to be shown.</summary>
    public bool HasPendingHomeDisconnectError { get; private set; }

    void OweHomeDisconnectError() => HasPendingHomeDisconnectError = true;

    void ClearPendingHomeDisconnectError() => HasPendingHomeDisconnectError = false;

    /// <summary>What the error for a lost line says. When this machine's own server did not start, it says why.</summary>
    string ErrorMessage => Connection.StartProblem ?? HomeConnectionErrorMessage;

    /// <summary>Drops the line, calls off the search, and has the error shown in a moment, once the caller is done.</summary>
    public void RequestHomeDisconnectErrorUi()
    {
        if (ClearDisconnectUiIfOffline())
            return;
        DropConnection();
        AbortMatchmaking("error");
        if (IsMendedUnseen)
            TryAgainSoon();
        if (IsMendedUnseen || IsPlayingWithoutServer)
            return;
        OweHomeDisconnectError();
        CancelStuckDisconnectLoadingWatchdog();
        TryShowPendingHomeDisconnectError();
    }

    public void TryShowPendingHomeDisconnectError()
    {
        if (HasPendingHomeDisconnectError && !ClearDisconnectUiIfOffline())
            Queue(ShowPendingHomeDisconnectError);
    }

    void ShowPendingHomeDisconnectError()
    {
        if (!HasPendingHomeDisconnectError || IsForcedUpdateShowing)
            return;
        ShowHomeConnectionError(ErrorMessage);
        // After the error, so that what the panel asks for while it opens is refused without a word.
        if (IsOnHome && Coordinator is { HasAnyOpenPanel: false })
            Host.Run(OpenUnlessOpen<HomePanel>);
    }

    public void ShowHomeConnectionError(string errorText)
    {
        if (IsForcedUpdateShowing)
            return;
        CancelHomeEntryWatchdog();
        CancelStuckDisconnectLoadingWatchdog();
        CloseNormalLoading();
        HideHomeRejoinPendingLoading();
        OpenDisconnectionLoading();
        ErrorPopup.Instance?.PutOff();
        if (!MendQuietly() && !IsConnectionErrorPopupVisible)
            Coordinator?.OpenConnectionErrorPopup()?.ShowError(errorText, Retry);
        ClearPendingHomeDisconnectError();
        TryAgainSoon();
    }

    /// <summary>The player knows that their match is over, so the home screen need not tell them.</summary>
    public bool ShouldSuppressStaleMatchEndedErrorOnHome { get; private set; }

    public void SuppressStaleMatchEndedErrorOnHome() => ShouldSuppressStaleMatchEndedErrorOnHome = true;

    public void ClearStaleMatchEndedErrorSuppressionOnHome() => ShouldSuppressStaleMatchEndedErrorOnHome = false;
}
