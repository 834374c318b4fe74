namespace Brelta.Client;

/// <summary>The die, the pawn or the board that a player has equipped, as a profile and the inventory show it.</summary>
public sealed class ProfileCosmeticItem(CosmeticItemKind kind) : CosmeticItem
{
    int fills;

    public CosmeticItemKind Kind => kind;

    public void Show(PlayerInfo player, bool showLoading = false) => Run(async () =>
    {
        var fill = ++fills;
        var item = await Await(ServiceLocator.Get<AllData>().GetSingleItem(kind, player.Equipped(kind), showLoading));
        if (fill == fills)
            InitializeItem(item);
    });
}
