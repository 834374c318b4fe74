using Brelta.Client;

namespace Brelta.Testbed;

// Where an answer was lost, the screen may show what is no longer true. Then the player opens it anew, and compares.
sealed partial class RandomPlayer
{
    /// <summary>So long after a lost answer everything must be as the server has it.</summary>
    const double MaxLostAnswerSeconds = 16;

    /// <summary>For the way from a screen to the same one, opened anew.</summary>
    const double MaxReturnSeconds = 20;

    Target? lastUsed;
    Node? front;
    readonly Dictionary<Node, Target> waysIn = [];
    LostAnswerCheck? check;
    Packet? lastSpoiled;

    sealed record LostAnswerCheck(Node Screen, Target WayIn, double Since)
    {
        public List<string>? Seen;
        public int Scrolled;
        public double ReopenedAt;
    }

    /// <summary>In a match, or so close to one that there is no way back any more.</summary>
    static bool IsOffToMatch => GameManager.Instance is not null || (ServiceLocator.TryGet<NetworkGameManager>(out var driver) && driver.IsMatchFoundOrJoining);

    /// <summary>True while the player waits, or compares.</summary>
    bool TryCheckLostAnswer(List<Target> targets, List<Node> screens)
    {
        NoteWayIn(screens);
        if (check is null && !TryStartCheck())
            return false;
        if (IsHeadingHome || trouble != Trouble.None || IsOffToMatch || Now - check!.Since > MaxLostAnswerSeconds + MaxReturnSeconds)
        {
            check = null;
            return false;
        }

        if (Now - check.Since > MaxLostAnswerSeconds)
            Compare(check, targets);
        return true;
    }

    void NoteWayIn(List<Node> screens)
    {
        if (screens.Find(screen => screen is not LoadingPopup) is not { } now || now == front)
            return;
        front = now;
        if (lastUsed is not null && lastUsed.Screen != now)
            waysIn.TryAdd(now, lastUsed);
    }

    /// <summary>Only on a screen that the same press opens again. One that never got its data shows less, and is no lie.</summary>
    bool TryStartCheck()
    {
        if (Game.Line.Spoiled == lastSpoiled)
            return false;
        lastSpoiled = Game.Line.Spoiled;
        if (front is null || lastSpoiled is not { IsChange: true } || IsHeadingHome || IsMeeting || IsOffToMatch)
            waysIn.Remove(front ?? Game.Root);
        else if (waysIn.TryGetValue(front, out var wayIn))
            return Begin(front, wayIn);
        return false;
    }

    bool Begin(Node screen, Target wayIn)
    {
        Tell($"has lost an answer on {screen.Name}, and looks again in a while");
        Change(Trouble.None);
        troubleChangesAt = Now + MaxLostAnswerSeconds + MaxReturnSeconds;
        check = new LostAnswerCheck(screen, wayIn, Now);
        return true;
    }

    void Compare(LostAnswerCheck check, List<Target> targets)
    {
        if (check.Seen is null)
        {
            if (front != check.Screen || targets.Find(target => target.Screen == front && IsWayOut(target)) is not { } wayOut)
            {
                // It has closed by itself, so that nobody believes it any more.
                this.check = null;
                return;
            }

            check.Seen = Read(targets);
            check.Scrolled = ScrolledOn(front);
            Press(wayOut.Kind, wayOut.Point);
        }
        else if (check.ReopenedAt == 0)
        {
            if (targets.FindAll(target => target.Kind == check.WayIn.Kind).MinBy(target => (target.Point - check.WayIn.Point).LengthSquared()) is not { } again)
                return;
            Tell($"opens {check.Screen.Name} anew");
            Press(again.Kind, again.Point);
            check.ReopenedAt = Now;
        }
        else if (Now - check.ReopenedAt > Settling)
        {
            this.check = null;
            var before = check.Seen;
            var after = Read(targets);
            if (front!.GetType() == check.Screen.GetType() && ScrolledOn(front) == check.Scrolled && before.Count > 0 && after.Count > 0 && !before.SequenceEqual(after))
                run.Fail($"{Game.Name} sees another {front.Name} when it is opened anew. Gone: {string.Join(", ", before.Except(after))}. New: {string.Join(", ", after.Except(before))}.");
        }
    }

    /// <summary>Who scrolls, or stops a list that glides to its place, sees other rows.</summary>
    static int ScrolledOn(Node screen) => (int)screen.FindAll<Scroller>().Sum(list => list.Position);

    /// <summary>
    /// What it costs, and what can be pressed. Left out is what may differ: a form that is half filled in begins anew, friends come
    /// and go, the inbox begins at the first tab that has something, the tray of an event shows the milestone that was chosen, a ranking the
    /// prizes of its season, and a passport was opened or not.
    /// </summary>
    static List<string> Read(List<Target> targets) => targets.Exists(target => target.Node is TextField || target.Screen is FriendGameRequestPopup or NotificationPopup)
        ? [] : [.. targets.Where(target => target.Node is Button && !IsAboutAChoice(target)).Select(Describe)];

    static bool IsAboutAChoice(Target target) =>
        target.Node.FindAbove<MilestoneTray>() is not null || target.Node.FindAbove<SeasonStrip>() is not null || target.Node == target.Screen?.Find<PassportBook>()?.closeBookButton;

    static string Describe(Target target)
    {
        var button = (Button)target.Node;
        var price = button is PriceButton { Price: var amount, Currency: var currency } ? $" for {amount} {currency}" : "";
        return $"{target.Kind} \"{button.Label.Text}\"{price}{(button.Refused ? ", refused" : "")}";
    }
}
