using System.Security.Cryptography;
using System.Text;

namespace Brelta.Client;

/// <summary>By what the game server knows this device. It alone opens the player's account, so it is a secret.</summary>
public static class DeviceId
{
    public const string Key = "device_id";

    public static string Current
    {
        get
        {
            if (Secrets.Current.Get(Key) is { } known)
                return known;
            var fresh = Guid.NewGuid().ToString();
            Secrets.Current.Set(Key, fresh);
            return fresh;
        }
    }

    /// <summary>Tells devices apart in reports to other services. The id can't be found from it.</summary>
    public static string ForReports => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"reports:{Current}")))[..32];
}
