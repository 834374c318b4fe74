namespace Brelta.Testbed;

// What befalls one game: a slow, forgetful, cut or dead line, a minimised window, an end with or without a word, a player who dozes off.
sealed partial class RandomPlayer
{
    const double MaxDelaySeconds = 0.6, MaxTroubleSeconds = 60, MaxSilenceSeconds = 300, MaxCalmSeconds = 240, SoonAgain = 10, SpoiledAnswers = 0.5;

    enum Trouble { None, Slow, Forgetful, Cut, Silent, Idle, Minimised, Closed, Killed }

    Trouble trouble;
    double troubleChangesAt = run.World.Random.NextDouble() * MaxCalmSeconds;

    /// <summary>Lets troubles come and go. On a bad line the player presses on; true during all others.</summary>
    bool UpdateTrouble()
    {
        if (Game.IsQuitting && trouble != Trouble.Closed)
            Change(Trouble.Closed);
        else if (Now >= troubleChangesAt && trouble != Trouble.None)
            Change(Trouble.None);
        else if (Now >= troubleChangesAt && !IsHeadingHome && !IsDone)
            Change((Trouble)Random.Next(1, (int)Trouble.Killed + 1));
        return trouble >= Trouble.Idle;
    }

    /// <summary>Ends the game, and comes home once more after so many seconds.</summary>
    public void Sleep(double seconds)
    {
        Change(Trouble.Closed, seconds);
        IsDone = false;
    }

    void Change(Trouble next) => Change(next, next == Trouble.None ? Random.NextDouble() * (Random.Next(4) == 0 ? SoonAgain : MaxCalmSeconds)
        : Math.Pow(Random.NextDouble(), next is Trouble.Slow or Trouble.Forgetful ? 1 : 3) * (next == Trouble.Silent ? MaxSilenceSeconds : MaxTroubleSeconds));

    void Change(Trouble next, double seconds)
    {
        Recover();
        trouble = next;
        troubleChangesAt = Now + seconds;
        Tell(next == Trouble.None ? "is out of trouble" : $"is {next} for {troubleChangesAt - Now:0.0} s");
        Game.TakeThread();
        Action? strike = next switch
        {
            Trouble.Slow => () => SetDelay(MaxDelaySeconds),
            Trouble.Forgetful => () => Game.Line.SpoilsAnswers = SpoiledAnswers,
            Trouble.Cut => Game.Line.Cut,
            Trouble.Silent => () => Game.Line.IsSilent = true,
            Trouble.Minimised => () => Game.IsHidden = true,
            Trouble.Closed => Game.Close,
            Trouble.Killed => Game.Kill,
            _ => null,
        };
        strike?.Invoke();
    }

    void Recover()
    {
        if (trouble is Trouble.Closed or Trouble.Killed)
        {
            hand.Rest();
            ReadLog();
            Game = Cast.Equip(Game.StartAgain());
        }

        // A line that has swallowed something doesn't go on as if it hadn't.
        if (trouble == Trouble.Silent)
            Game.Line.Cut();
        Game.TakeThread();
        Game.IsHidden = false;
        Game.Line.Mend();
        Game.Line.SpoilsAnswers = 0;
        SetDelay(Math.Pow(Random.NextDouble(), 4) * MaxDelaySeconds);
    }

    void SetDelay(double max) => Game.Line.Delay = Game.Line.Jitter = max / 2;
}
