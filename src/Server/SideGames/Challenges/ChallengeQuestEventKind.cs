using System.Text.Json.Serialization;

namespace Brelta.Server;

/// <summary>What a mission can count.</summary>
[JsonConverter(typeof(ExactName<ChallengeQuestEventKind>))]
public enum ChallengeQuestEventKind { BuyCity, PassGo, BuildOnCity, MetroLand, BuyDiscountedHouse, RollSixMove }
