/*
 * Pays for an invitation in two stages. NameInviter pays the newcomer at once, but for the inviter
 * it only raises a count and sends a notice. The inviter's goods are booked when Claim is called
 * with a step which that count covers.
 */
namespace Brelta.Server;

/// <summary>A newcomer is paid for naming who invited them, and the inviter climbs a step of the ladder for it.</summary>
sealed class InviteLadder : Feature
{
    const int CoinsBeyondTable = 10, InviteNotice = 110;

    StepTable Steps => new(Content.Read<Dictionary<int, Goods>>("invite-ladder"), Get<Catalog>().From(ItemSource.Invite));

    [Call("get_shop_items", "category", "invite_rewards")]
    object Table() => Steps.ToWire("invite");

    [Call("rewardinviter")]
    object NameInviter(Request request)
    {
        var code = request.Text("friendCode");
        var newcomer = request.Account;
        if (newcomer.Player.haveRecievedInviterGift)
            return new { status = CodeStatus.AlreadyHad };
        // A player's own code gets the same answer as one that nobody has.
        if (Accounts.WithInviteCode(code) is not { } inviter || inviter == newcomer)
            return new { status = CodeStatus.Unknown };

        newcomer.Player.haveRecievedInviterGift = true;
        // Raised before the notice is built, so going from 2 to 3 invited players announces the
        // reward of step 3. Nothing is booked for the inviter here.
        var numberOfPlayersInvited = ++inviter.Player.numberOfPlayersInvited;
        var news = new { numberOfPlayersInvited, recieverName = newcomer.Player.playerName, reward = RewardOf(numberOfPlayersInvited) };
        Notices.Send(inviter.Id, InviteNotice, "invite_reward", news, senderId: newcomer.Id);
        return new { status = CodeStatus.Granted, reward = Get<Grants>().Give(newcomer, "rewardinviter", Content.Read<GiftTable>("gifts").inviterCode) };
    }

    [Call("GetPlayerInviteRewardProgress")]
    static object Progress(Request request)
    {
        var player = request.Account.Player;
        return new { success = true, player.claimedPlayerRewards, player.numberOfPlayersInvited, player.haveRecievedInviterGift };
    }

    [Call("ClaimPlayerInviteReward")]
    object Claim(Request request)
    {
        var step = request.Int("rewardId");
        var player = request.Account.Player;
        // The lower bound matters because RewardOf pays coins for any number that the table lacks,
        // 0 and negatives included.
        if (step < 1 || step > player.numberOfPlayersInvited)
            throw new Refusal(Grants.NotReached, new { status = CodeStatus.Unknown });
        if (!player.claimedPlayerRewards.TryAdd($"{step}", true))
            throw new Refusal(Grants.AlreadyClaimed, new { status = CodeStatus.AlreadyHad });
        return new { status = CodeStatus.Granted, claimedRewardId = step, reward = Get<Grants>().Give(request.Account, "ClaimPlayerInviteReward", RewardOf(step)) };
    }

    /// <summary>
    /// The ladder has no end: a step missing from the table brings 10 coins.
    /// </summary>
    Goods RewardOf(int step) => Steps[step] ?? Goods.Coins(CoinsBeyondTable);
}
