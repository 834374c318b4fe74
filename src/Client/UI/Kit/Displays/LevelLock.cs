namespace Brelta.Client;

/// <summary>A padlock with the level that opens what it hangs on. Who presses there all the same is told so.</summary>
public sealed class LevelLock : Chip
{
    readonly TextPrefab neededLevel;

    public LevelLock() : this(new TextPrefab())
    {
    }

    LevelLock(TextPrefab neededLevel) : base(Tone.White, new Image("lock") { Width = 34, Height = 34 }, neededLevel)
    {
        this.neededLevel = neededLevel;
        Active = false;
        Place = Place.TopEnd(92, 50, -22, -16);
    }

    /// <summary>Null once it is open.</summary>
    public int? OpensAt
    {
        get;
        private set
        {
            field = value;
            Active = value is not null;
            neededLevel.SetText($"{value}");
        }
    }

    /// <param name="level">Null while the player's record is missing.</param>
    public void Compare(int? level, int neededLevel) => OpensAt = (level ?? 0) < neededLevel ? neededLevel : null;

    /// <summary>False while the player is below the level, and a notice names it.</summary>
    /// <param name="refusalKey">The notice's text, with the level as its argument.</param>
    public static bool Check(int neededLevel, string refusalKey = "level.reach_to_enter")
    {
        var data = ServiceLocator.Get<AllData>();
        return data.IsEnough(data.thisPlayer?.level ?? 0, neededLevel) || Refuse(neededLevel, refusalKey);
    }

    /// <inheritdoc cref="Check"/>
    /// <param name="level">A friend's.</param>
    public static bool CheckFriend(int level, int neededLevel, string refusalKey) => level >= neededLevel || Refuse(neededLevel, refusalKey);

    static bool Refuse(int neededLevel, string refusalKey)
    {
        TextCautionNotif.instance?.Show(LocalizationManager.GetFormatted(refusalKey, neededLevel));
        return false;
    }
}
