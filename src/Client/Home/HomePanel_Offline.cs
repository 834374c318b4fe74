namespace Brelta.Client;

/// <summary>The home screen without a server.</summary>
public partial class HomePanel_Offline : Panel;
