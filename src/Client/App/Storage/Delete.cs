namespace Brelta.Client;

[Spare]
public static class Delete
{
    /// <summary>Forgets every preference of this device.</summary>
    public static void DeleteAll() => Preferences.Current.DeleteAll();
}
