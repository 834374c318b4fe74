namespace Brelta.Client;

public static class SaveManager
{
    /// <summary>The folder of the files that this device keeps.</summary>
    public static string filePath => Host.Current.DataFolder;
}
