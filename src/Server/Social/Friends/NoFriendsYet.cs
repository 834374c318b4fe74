namespace Brelta.Server;

// AWAITS friends: friends, blocks and their last messages. Delete this file then.
sealed class NoFriendsYet : Placeholder
{
    [Route("GET /v2/friend")]
    static void Friends() { }

    [Call("get_blocked_players")]
    static string Blocked() => """{"success":true,"blocked_ids":[]}""";

    [Call("get_friends_last_messages")]
    static string LastMessages() => """{"success":true,"messages":{}}""";

    [Call("get_friend_gift_packages")]
    static string GiftPackages() => """{"success":true,"packages":[]}""";
}
