namespace Brelta.Server;

/// <summary>In seconds: how long the devices take to show things, and how long a match waits for people.</summary>
static class Pace
{
    public const double Die = 1.2, JailDie = 2, Step = 0.25, WayToJail = 3, SoldStamp = 2, Trade = 2, Discount = 3, Bankruptcy = 5, TileToBank = 0.2;

    /// <summary>From the last device being ready until the doors are open.</summary>
    public const double Doors = 4;

    /// <summary>Between two things that the server does by itself.</summary>
    public const double Breath = 1;

    /// <summary>By so much one device may see a message later than another.</summary>
    public const double Lag = 0.6;

    public const double ToJoin = 10, ToGetReady = 20, ToSetOff = 6, ToReportLanding = 3;

    /// <summary>For an end that could not be stored.</summary>
    public const double ToEndAgain = 5;

    /// <summary>The devices give up on a match that is silent for 25 s.</summary>
    public const double Heartbeat = 8;

    /// <summary>A little longer than the ring on the devices, so that a choice at its very end still counts.</summary>
    public static double ToChoose => MatchSettings.Shipped.TurnSeconds + 2;
}
