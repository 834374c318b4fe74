namespace Brelta.Client;

public static class PhoneFlowAccountChecks
{
    /// <summary>False for the number of the account that is logged in, and the player has then been told.</summary>
    public static async Task<bool> ValidatePhoneNotSameAsCurrentNakamaEmailAsync(NakamaConnection nakama, string phone)
    {
        if (string.IsNullOrEmpty(phone))
        {
            Toast.Error("common.invalid_number");
            return false;
        }
        var isOwn = string.Equals((await nakama.GetAccount()).Email, NakamaConnection.ToPhoneEmail(phone), StringComparison.OrdinalIgnoreCase);
        if (isOwn)
            Toast.Error("common.can_t_select_current_account");
        return !isOwn;
    }
}
