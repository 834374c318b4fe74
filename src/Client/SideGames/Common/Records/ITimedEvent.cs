namespace Brelta.Client;

/// <summary>What a round of a side game and a tournament have in common. Times are Unix seconds, 0 where there is none.</summary>
public interface ITimedEvent
{
    string LocalizedTitle { get; }

    string LocalizedDescription { get; }

    string LocalizedDateTimeString { get; }

    string LocalizedLogoUrl { get; }

    string LocalizedImageUrl { get; }

    long GetStartSeconds();

    long GetDeadlineSeconds();
}
