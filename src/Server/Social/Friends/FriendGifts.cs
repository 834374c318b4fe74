/*
 * Sends gift packages between friends and lets the recipient accept them. The chat message is the
 * gift's only record here: Give writes the rewards into it with rewardsPending set, and Accept
 * books them and rewrites the message with that flag off. Accept therefore needs the message id,
 * which Give returns and also puts into the notice.
 */
namespace Brelta.Server;

/// <summary>Gifts between friends. One is a message of their chat, which also keeps whether it has been accepted.</summary>
public sealed class FriendGifts : Feature
{
    public const string ForNewFriends = "new_friends", ForCloseFriends = "close_friends";
    const string Bought = "bought", Received = "bought_and_received";
    const int GiftArrived = 116;

    /// <summary>
    /// Written into the message as they are and read back by Accept as Goods, so these names must
    /// be ones that Goods knows.
    /// </summary>
    sealed record Rewards([property: NotNegative] int coinCount, [property: NotNegative] int gemCount, Dictionary<int, int>? realTimeGifts);

    sealed record Package(string id, string name_fa, string name_en, string description_fa, string description_en, bool isActive, Rewards rewards);

    Package[] Packages => Content.Read<Package[]>("friend-gifts");

    /// <summary>Sends a gift in a friend's name, as only the operator can. Gives the id of the message.</summary>
    public string Give(string giverId, string recipientId, string packageId)
    {
        if (!Get<Friendships>().AreFriends(giverId, recipientId))
            throw new Refusal("NOT_FRIENDS");
        // Single throws if no package has this id or if two share it, so ids must be unique in the
        // content file.
        var package = Packages.Single(package => package.id == packageId);
        var name = $"{package.name_fa}/{package.name_en}";
        var message = Get<Channels>().Post(ChatChannel.Between(giverId, recipientId), giverId, new
        {
            SenderId = giverId,
            SenderName = Accounts[giverId].Player.playerName,
            friendGiftPackage = true,
            giftState = Bought,
            packageId,
            name,
            packageDescription = $"{package.description_fa}/{package.description_en}",
            rewardsPending = true,
            purchaserUserId = giverId,
            recipientUserId = recipientId,
            message = $".ThisIsAFriendGiftStructure.{name}",
            package.rewards,
        });
        var notice = new { type = "friend_gift_package", purchaser_id = giverId, package_id = packageId, store_key = packageId, message_id = message.Id };
        Notices.Send(recipientId, GiftArrived, "Friend gift", notice, giverId);
        return message.Id;
    }

    [Call("get_friend_gift_packages")]
    object List() => new { success = true, packages = Packages };

    [Call("received_player_gift")]
    object Accept(Request request)
    {
        // The message must be the server's, be a gift and name the caller as recipient. Any
        // failure gives the same refusal, so the giver can't accept it either.
        if (Get<Channels>().Find(request.Text("messageId")) is not { IsServers: true } message
            || message.Read() is not { IsGift: true } gift || gift.TextOf("recipientUserId") != request.UserId)
            throw new Refusal("GIFT_NOT_FOUND");

        // A repeat gets an empty reward: without any, the game would show that of the message once more.
        var isPending = gift.Sets("rewardsPending");
        // Taken from the message, not from the packages, so a later change to the content file
        // doesn't alter a gift already sent.
        var reward = isPending ? ServerJson.Read<Goods>(gift.TextOf("rewards")!) : new Goods();
        if (isPending)
        {
            request.Account.Book("received_player_gift", reward: reward);
            // The remaining fields are carried over. Turning off rewardsPending is what stops a
            // second booking; giftState isn't consulted here.
            var accepted = ServerJson.Tree(message.Content);
            accepted["giftState"] = Received;
            accepted["rewardsPending"] = false;
            Get<Channels>().Rewrite(message, accepted);
        }
        return new { success = true, giftState = Received, messageId = message.Id, alreadyAcknowledged = !isPending, rewardGrantedToFriend = reward };
    }
}
