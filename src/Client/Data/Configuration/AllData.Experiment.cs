/*
 * Brings the experiment's reward variant into line between the analytics and the server.
 * ApplyPendingAbTestToServerAsync looks for a pending variant, ReportVariant sends it, and
 * ReadVariantReply turns the answer into a variant and a status. Only the status APPLIED drops the
 * cached statics, game info and gift rewards, so that the next fetch asks the server again.
 */
using System.Text.Json;

namespace Brelta.Client;

// The server gives rewards by the variant of the player's experiment, so it must hear of a new one.
public sealed partial class AllData
{
    public static void ApplyAbAnalyticsFromGameInfo(GameInfo? info)
    {
        if (info?.ab?.GetValueOrDefault(AnalyticsManager.AbRewardsExperimentKey) is { Length: > 0 } variant)
            AnalyticsManager.Instance?.SetAbRewardsVariant(variant);
    }

    public void StartBackgroundGaAbFetch() => AnalyticsManager.Instance?.StartBackgroundRewardsAbFetch();

    /// <summary>Reports a variant that the server does not know yet. True when it applied it and so may answer differently from now on.</summary>
    public async Task<bool> ApplyPendingAbTestToServerAsync()
    {
        if (AnalyticsManager.Instance is not { } analytics)
            return false;
        try
        {
            var forced = analytics.IsAbTestFakeGaActive();
            // Must come before the look for a pending variant, so that a forced one is reported in
            // this same run.
            if (forced && analytics.TryGetGaRewardsAbTest(out var fake, out var fakeId, out _))
                analytics.SavePendingAbIfChanged(fake, fakeId);
            if (analytics.TryGetPendingAbForServer(out var pending, out var gaId))
                return await ReportVariant(analytics, pending, gaId, forced);
            // With nothing to report, the last known variant holds, or "A" if there is none.
            analytics.SetAbRewardsVariant(analytics.KnownAbVariant ?? "A");
            Log.Info("AB", "No pending prefs → server skip");
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Warning(nameof(AllData), $"{nameof(ApplyPendingAbTestToServerAsync)}: {error.Message}");
        }

        return false;
    }

    async Task<bool> ReportVariant(AnalyticsManager analytics, string pending, string gaId, bool forced)
    {
        Log.Info("AB", $"Applying pending prefs variant={pending} gaId='{gaId}' fake={forced}");
        var result = await handler.UpdateUserAbTest(AnalyticsManager.AbRewardsExperimentKey, pending, gaId, forced);
        if (!result.Success)
        {
            Log.Warning("AB", "update_user_ab_test failed; will retry next connect.");
            // The pending variant is used here meanwhile, but isn't marked as synced.
            analytics.SetAbRewardsVariant(pending);
            return false;
        }

        var (variant, status) = ReadVariantReply(result.Data, pending);
        analytics.SetAbRewardsVariant(variant);
        // If "B" was pending and the server answers STICKY with "A", "A" is used here and the
        // return comes before the mark. STICKY with "B" is marked as synced, yet gives false since
        // nothing was applied.
        if (status == "STICKY" && variant != pending)
        {
            Log.Warning("AB", $"Server kept STICKY {variant} instead of {pending}; it will be asked again.");
            return false;
        }

        analytics.MarkAbSyncedToServer(variant, gaId);
        if (status != "APPLIED")
            return false;
        ForgetStatics();
        ForgetGameInfo();
        ForgetFreeGiftRewards();
        return true;
    }

    static (string Variant, string Status) ReadVariantReply(string? reply, string pending)
    {
        try
        {
            // An empty reply becomes an empty object, which gives the pending variant and no
            // status.
            using var json = JsonDocument.Parse(string.IsNullOrEmpty(reply) ? "{}" : reply);
            string? Entry(string name) => json.RootElement.TryGetProperty(name, out var entry) ? entry.GetString() : null;
            var answer = (Variant: AnalyticsManager.NormalizeAbVariant(Entry("variant")) ?? pending, Status: Entry("status")?.ToUpperInvariant() ?? "");
            Log.Info("AB", $"server status={answer.Status} variant={answer.Variant}");
            return answer;
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            // InvalidOperationException comes from valid JSON of the wrong shape, such as a list
            // or a number as the status.
            Log.Info("AB", $"server response={reply}");
            return (pending, "");
        }
    }
}
