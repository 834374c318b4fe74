/*
 * Reports a player's first steps and later returns, with the days since the first start.
 * LogSessionStart stores the time of the first start, from which DaysSinceFirstOpen counts, so it
 * has to run before the other reports can give a true day. Cohort adds the ending that tells new
 * players from returning ones.
 */
using System.Globalization;

namespace Brelta.Client;

// The way of a player from the first start on.
public sealed partial class AnalyticsManager
{
    const string ONBOARDING_PREFIX = "onboarding:";
    const string RETENTION_PREFIX = "retention:";
    const string FIRST_APP_OPEN_UTC_KEY = "Analytics_FirstAppOpenUtc";
    const string RETENTION_MILESTONE_PREFIX = "Retention_Milestone_";

    public void LogSessionStart()
    {
        if (!RELEASEMODE)
            return;
        if (!Preferences.Current.Has(FIRST_APP_OPEN_UTC_KEY))
        {
            // Stored before the day is read below, so the first session reports day_0. Ticks are
            // kept as text and read back by DaysSinceFirstOpen.
            Preferences.Current.Set(FIRST_APP_OPEN_UTC_KEY, UtcNow.Ticks.ToString(CultureInfo.InvariantCulture));
            LogOnboardingStep(1, "app_open:first_install", isFirstSession: true);
        }
        else
        {
            // On the third day after the first, a known player gives
            // onboarding:1:app_open:day_3:returning; without player data the ending is left out.
            LogOnboardingStep(1, $"app_open:day_{DaysSinceFirstOpen}", TryGetIsNewUserCohort());
        }

        Design($"{RETENTION_PREFIX}day_{DaysSinceFirstOpen}:session_start");
    }

    /// <param name="isFirstSession">Null when nobody can tell.</param>
    public void LogOnboardingStep(int stepIndex, string detail, bool? isFirstSession = null) =>
        Design($"{ONBOARDING_PREFIX}{stepIndex}:{detail}{Cohort(isFirstSession)}");

    public void LogOnboardingStepForSession(int stepIndex, string detail) => LogOnboardingStep(stepIndex, detail, IsFirstSession);

    /// <summary>The player left the way to the first match.</summary>
    public void LogOnboardingDropoff(string reason, bool isFirstSession)
    {
        if (reason != "")
            Design($"{ONBOARDING_PREFIX}dropoff:{reason}{Cohort(isFirstSession)}");
    }

    /// <summary>Told once on each device.</summary>
    public void LogRetentionMilestone(string milestone)
    {
        if (milestone != "" && RememberIfFirstTime(RETENTION_MILESTONE_PREFIX + milestone))
            Design($"{RETENTION_PREFIX}milestone:{milestone}:day_{DaysSinceFirstOpen}");
    }

    /// <summary>Null while the player's data is not there to tell.</summary>
    public static bool? TryGetIsNewUserCohort() => Data?.IsNewUser;

    /// <summary>
    /// Only a player known not to be new, with at least one game played, counts as returning.
    /// Missing data therefore means a first session here, unlike in TryGetIsNewUserCohort.
    /// </summary>
    static bool IsFirstSession => Data is not { IsNewUser: false, thisPlayer.gamesPlayed: > 0 };

    static string Cohort(bool? isFirstSession) => isFirstSession switch { true => ":first_session", false => ":returning", null => "" };

    static int DaysSinceFirstOpen
    {
        get
        {
            var known = long.TryParse(Preferences.Current.GetText(FIRST_APP_OPEN_UTC_KEY), CultureInfo.InvariantCulture, out var ticks);
            // A missing or unreadable time counts as day 0, and so does one out of range, on which
            // the DateTime constructor would throw.
            if (!known || ticks < 0 || ticks > DateTime.MaxValue.Ticks)
                return 0;
            // Compares UTC dates, not elapsed hours: a first start at 23:50 and a return at 00:10
            // make day 1. A clock set back gives 0 instead of a negative day.
            return Math.Max(0, (UtcNow.Date - new DateTime(ticks).Date).Days);
        }
    }
}
