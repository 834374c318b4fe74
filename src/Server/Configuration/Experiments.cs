namespace Brelta.Server;

/// <summary>Keeps the variant that each player has in an experiment: the first that was told, unless another is forced.</summary>
public sealed class Experiments : Feature
{
    const string Rewards = "rewards_v1";

    [StoredAs("experiments")]
    sealed class Variants : Dictionary<string, string>;

    [Call("update_user_ab_test")]
    static object Update(Request request)
    {
        var wanted = request.Object("value").Text("details");
        if (request.Text("key") != Rewards || wanted is not ("A" or "B"))
            throw new Refusal(Refusal.InvalidRequest);
        var variants = request.Account.Own<Variants>();
        var applies = request.Flag("force") || !variants.ContainsKey(Rewards);
        if (applies)
            variants[Rewards] = wanted;
        return new { success = true, variant = variants[Rewards], status = applies ? "APPLIED" : "STICKY" };
    }

    [On]
    static void Tell(GameInfoAsked asked) => asked.Info["ab"] = ServerJson.Tree(asked.Account.Own<Variants>());
}
