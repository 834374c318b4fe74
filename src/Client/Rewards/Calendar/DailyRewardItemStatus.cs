/*
 * StatusOf in DailyRewardsResponse picks the value; DailyRewardItem draws by it.
 */
namespace Brelta.Client;

public enum DailyRewardItemStatus { Disable, Ready, Received }
