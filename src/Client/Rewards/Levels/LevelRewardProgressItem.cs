/*
 * Holds one level's claim state; AllData.GetLevelRewardProgress folds these into a dictionary when
 * the reply lacks one.
 */
namespace Brelta.Client;

public sealed class LevelRewardProgressItem
{
    public int level;
    public bool claimed;
    public RewardAndCosts? reward;
}
