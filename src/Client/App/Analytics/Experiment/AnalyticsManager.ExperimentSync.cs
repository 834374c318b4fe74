/*
 * Carries the player's reward variant from the remote configuration to the game server by way of
 * the preferences. A background fetch waits for the variant and stores it as pending;
 * TryGetPendingAbForServer hands it out while it differs from the synced one, and
 * MarkAbSyncedToServer then makes both alike. A variant and its id always form a pair, written
 * together by Store and compared together, so that a new draw with the same variant is still
 * noticed.
 */
using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;

namespace Brelta.Client;

// How a variant gets from the service to the game server: kept as pending in one session, reported in the next.
public sealed partial class AnalyticsManager
{
    public const string PrefsAbPendingVariant = "ab_rewards_v1_pending_variant";
    public const string PrefsAbPendingGaId = "ab_rewards_v1_pending_ga_id";
    public const string PrefsAbSyncedVariant = "ab_rewards_v1_synced_variant";
    public const string PrefsAbSyncedGaId = "ab_rewards_v1_synced_ga_id";

    /// <summary>
    /// Together these bound the waiting to about a minute: three attempts of 20 seconds.
    /// </summary>
    const int GaAbFetchMaxAttempts = 3;
    const double GaAbFetchAttemptSeconds = 20;

    readonly Waits waits = new();
    bool abFetchStarted;

    /// <summary>
    /// Reads through NormalizeAbVariant, so a stored text that names neither variant counts as
    /// none.
    /// </summary>
    static string? StoredVariant(string key) => NormalizeAbVariant(Preferences.Current.GetText(key));

    /// <summary>The last variant that is known, the server's first.</summary>
    public string? KnownAbVariant => StoredVariant(PrefsAbSyncedVariant) ?? StoredVariant(PrefsAbPendingVariant);

    /// <summary>Waits in the background for the variant and keeps it for the next connect. Once for each running game.</summary>
    public void StartBackgroundRewardsAbFetch()
    {
        // Returning here leaves the flag unset, so a later call can still start the fetch once
        // there is a configuration or a fake variant.
        if (abFetchStarted || (remoteConfigs is null && !IsAbTestFakeGaActive()))
            return;
        abFetchStarted = true;
        Host.Run(FetchRewardsAb);
    }

    async Task FetchRewardsAb()
    {
        try
        {
            LogAbDiag("bg_fetch_start");
            if (IsAbTestFakeGaActive())
            {
                // A fake variant is there at once and needs no waiting.
                KeepVariant();
                LogAbDiag("bg_fetch_fake_done");
                return;
            }

            for (var attempt = 1; attempt <= GaAbFetchMaxAttempts; attempt++)
            {
                LogAbDiag($"bg_attempt_{attempt}_begin");
                await WaitForRewardsAbConfigAsync(GaAbFetchAttemptSeconds);
                // KeepVariant asks for the variant itself, so the result of the wait is not
                // needed. What arrived must also be readable as "A" or "B" to end the loop.
                if (KeepVariant())
                {
                    LogAbDiag("bg_fetch_success");
                    return;
                }

                LogAbDiag($"bg_attempt_{attempt}_empty");
            }

            LogAbDiag("bg_fetch_no_enrollment");
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Warning("AB", $"Background GA fetch failed: {error.Message}");
            LogAbDiag("bg_fetch_exception");
        }
    }

    /// <summary>
    /// True means that a variant was found, even when it was already pending and nothing was
    /// written. The fetch would otherwise go on trying for a variant it has.
    /// </summary>
    bool KeepVariant()
    {
        if (!TryGetGaRewardsAbTest(out var variant, out var gaId, out var raw))
            return false;
        Log.Info("AB", $"Background GA got raw='{raw}' variant={variant} gaId='{gaId}'");
        SavePendingAbIfChanged(variant, gaId);
        return true;
    }

    [Spare]
    public Task<bool> WaitForRemoteConfigsReadyAsync(double timeoutSeconds) =>
        WaitFor(() => IsAbTestFakeGaActive() || IsRemoteConfigsReady(), every: 0.1, timeoutSeconds);

    public async Task<bool> WaitForRewardsAbConfigAsync(double timeoutSeconds)
    {
        // Either sign is enough, since TryGetGaRewardsAbTest can work from the value or from the
        // two ids. A fake variant also ends the wait, because the peek returns it.
        var has = await WaitFor(() => TryPeekRewardsAbRaw(out _) || HasGaAbEnrollment(), every: 0.15, timeoutSeconds);
        if (!has)
        {
            Log.Info("AB", $"WaitForRewardsAbConfig done has={has} ready={IsRemoteConfigsReady()} raw='' json={GetRemoteConfigsContentAsJSON()}"
                + $" abTestId='{SafeGaAbTestId}' abVariantId='{SafeGaAbVariantId}'");
        }

        return has;
    }

    /// <summary>
    /// The condition is asked before the clock, so it is checked at least once even with a timeout
    /// of 0, and once more after the last pause. The wait can therefore run over by about one
    /// interval.
    /// </summary>
    async Task<bool> WaitFor(Func<bool> isThere, double every, double timeoutSeconds)
    {
        var clock = Host.Current.Clock;
        var end = clock.Real + timeoutSeconds;
        while (!isThere())
        {
            if (clock.Real >= end)
                return false;
            await waits.RealSeconds(every);
        }

        return true;
    }

    public bool SavePendingAbIfChanged(string? variant, string? gaId)
    {
        if (NormalizeAbVariant(variant) is not { } known)
            return false;
        var pending = StoredVariant(PrefsAbPendingVariant);
        // Both halves must match. With "B" and id "x" pending, "B" with id "y" is stored again,
        // while a null id equals an empty one.
        if (known == pending && (gaId ?? "") == Preferences.Current.GetText(PrefsAbPendingGaId))
        {
            Log.Info("AB", $"Pending variant {known} is unchanged.");
            return false;
        }

        Store(PrefsAbPendingVariant, known, PrefsAbPendingGaId, gaId);
        Log.Info("AB", $"Pending variant {pending ?? "-"} → {known} gaId='{gaId}', applies on the next connect.");
        return true;
    }

    /// <summary>True when the server does not know the pending variant yet.</summary>
    public bool TryGetPendingAbForServer([NotNullWhen(true)] out string? variant, out string gaId)
    {
        variant = StoredVariant(PrefsAbPendingVariant);
        gaId = Preferences.Current.GetText(PrefsAbPendingGaId);
        // With "B" pending and "A" synced this is true; with the same variant it depends on the
        // ids. The variant may be set even when the result is false, so callers must go by the
        // result.
        return variant is not null && (variant != StoredVariant(PrefsAbSyncedVariant) || gaId != Preferences.Current.GetText(PrefsAbSyncedGaId));
    }

    /// <summary>The server has taken a variant, which need not be the one it was told.</summary>
    public void MarkAbSyncedToServer(string? variant, string? gaId)
    {
        if (NormalizeAbVariant(variant) is not { } known)
            return;
        Store(PrefsAbSyncedVariant, known, PrefsAbSyncedGaId, gaId);
        // Pending is overwritten too. If the server chose "A" although "B" was pending, the old
        // "B" would otherwise be offered again.
        Store(PrefsAbPendingVariant, known, PrefsAbPendingGaId, gaId);
    }

    static void Store(string variantKey, string variant, string idKey, string? gaId)
    {
        Preferences.Current.Set(variantKey, variant);
        Preferences.Current.Set(idKey, gaId ?? "");
    }

    /// <summary>One line with all that decides about the variant, for when a player has the wrong one.</summary>
    public void LogAbDiag(string reason)
    {
        // Asks afresh rather than taking the caller's result, so the line shows the live answer
        // beside what is stored. Nothing is saved here.
        var parsed = TryGetGaRewardsAbTest(out var variant, out var gaId, out var raw);
        var version = StackwellRuntime.Config?.ClientVersion;
        var now = Host.Current.Clock.Now;
        var stored = Preferences.Current;
        Log.Info("AB", $"diag reason={reason} customUserId='{DeviceId.ForReports}' deviceUniqueIdentifier='{DeviceId.ForReports}'"
            + $" appVersion='{version}' gaBuild='{version}' platform='{Environment.OSVersion.Platform}' utcNow='{now.UtcDateTime:yyyy-MM-dd HH:mm:ss}Z'"
            + $" deviceLocal='{Host.Current.Clock.ToLocal(now):yyyy-MM-dd HH:mm:ss}' ready={IsRemoteConfigsReady()}"
            + $" enrolled={HasGaAbEnrollment()} abTestId='{SafeGaAbTestId}' abVariantId='{SafeGaAbVariantId}' rewardsRaw='{raw}' parsed={parsed}"
            + $" variant={variant ?? "-"} gaId='{gaId}' json='{GetRemoteConfigsContentAsJSON()}' fake={IsAbTestFakeGaActive()}"
            + $" prefsPending='{stored.GetText(PrefsAbPendingVariant)}' prefsPendingGa='{stored.GetText(PrefsAbPendingGaId)}'"
            + $" prefsSynced='{stored.GetText(PrefsAbSyncedVariant)}' prefsSyncedGa='{stored.GetText(PrefsAbSyncedGaId)}'"
            + $" model='{RuntimeInformation.OSArchitecture}' os='{RuntimeInformation.OSDescription}'");
    }
}
