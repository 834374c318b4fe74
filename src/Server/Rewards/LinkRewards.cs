namespace Brelta.Server;

/// <summary>A player asks for the reward of a link. Whoever keeps phone numbers says here whether there is one.</summary>
public sealed record LinkClaiming(Account Account, bool IsPhone)
{
    public bool IsLinked { get; set; }

    /// <summary>Goes to the player in the reply. With one, the claim succeeds even when its reward was paid before.</summary>
    public string? PhonePassword { get; set; }
}

/// <summary>Pays once for an e-mail address and once for a phone number that the account is tied to.</summary>
sealed class LinkRewards : Feature
{
    [StoredAs("link_rewards")]
    sealed class Paid
    {
        public bool email, phone;
    }

    [Call("claim_account_link_reward")]
    object Claim(Request request)
    {
        var account = request.Account;
        var gifts = Content.Read<GiftTable>("gifts");
        var isPhone = request.Text("kind") switch { "phone" or "phone_verify" => true, "email" => false, _ => throw new Refusal(Refusal.InvalidRequest) };
        var link = Raise(new LinkClaiming(account, isPhone) { IsLinked = !isPhone && account.Credentials.CustomId is not null });
        if (!link.IsLinked)
            throw new Refusal("NOT_LINKED");

        var paid = account.Own<Paid>();
        ref var isPaid = ref isPhone ? ref paid.phone : ref paid.email;
        if (isPaid && link.PhonePassword is null)
            throw new Refusal(Grants.AlreadyClaimed);
        var gift = isPhone ? gifts.phoneLink : gifts.emailLink;
        var reply = account.Reply(isPaid ? null : Get<Grants>().Give(account, "claim_account_link_reward", gift));
        isPaid = true;
        if (link.PhonePassword is { } password)
            reply["phone_login_password"] = password;
        return reply;
    }
}
