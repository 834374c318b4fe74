namespace Brelta.Client;

/// <summary>Where the full-screen panels of a scene stand.</summary>
public sealed class PanelUICanves : Node
{
    public static PanelUICanves? instance => Single<PanelUICanves>.Current;

    protected override void OnCreated() => Single<PanelUICanves>.Replace(this);
}
