namespace Brelta.Server;

/// <summary>The tower ends at the last milestone.</summary>
public sealed class BuildingPlan : EventPlan
{
    /// <summary>Goes to the client as it stands.</summary>
    public sealed class FloorOption
    {
        public string option_key = "";

        [NotNegative]
        public int tessik_cost;

        public int floors_granted;
    }

    public FloorOption[] options = [];
    public int chestTessik, chestHours;

    /// <summary>For finishing a match. The winner gets the money that is left on top.</summary>
    public int tessikForAMatch;

    /// <summary>The most that this money counts where only the device has kept the books.</summary>
    public int mostReportedTessik;
}
