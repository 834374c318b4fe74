using System.Security.Cryptography;
using System.Text;

namespace Brelta.Client;

/// <summary>By what the game server knows this device. It alone opens the player's account, so it is a secret.</summary>
public static class DeviceId
{
    public const string Key = "device_id";

    /// <exception cref="FileHeldException">It can't be read now. A new one would lose the account.</exception>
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

    /// <summary>The device's id, once it is on the disk: the server makes an account for it, which nothing else opens.</summary>
    /// <exception cref="FileHeldException">As for <see cref="Current"/>.</exception>
    public static async Task<string> ForLogin()
    {
        var id = Current;
        await Secrets.Current.Save();
        return id;
    }

    /// <summary>Tells devices apart in reports to other services. The id can't be found from it.</summary>
    public static string ForReports
    {
        get
        {
            try
            {
                return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"reports:{Current}")))[..32];
            }
            catch (FileHeldException)
            {
                return "unknown";
            }
        }
    }
}
