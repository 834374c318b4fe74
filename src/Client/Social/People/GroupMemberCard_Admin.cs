namespace Brelta.Client;

/// <summary>A member whom the viewer may manage: the dots show that there is more behind the card.</summary>
public sealed class GroupMemberCard_Admin : GroupMemberCard
{
    public GroupMemberCard_Admin() => line.Add(new Image("icon-dots-vertical") { Width = 44, Height = 44, Tint = Look.SoftInk });
}
