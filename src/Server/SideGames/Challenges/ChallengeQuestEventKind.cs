using System.Text.Json.Serialization;

namespace Brelta.Server;

/// <summary>What a mission can count.</summary>
[JsonConverter(typeof(JsonStringEnumConverter))]
public enum ChallengeQuestEventKind { BuyCity, PassGo, BuildOnCity, MetroLand, BuyDiscountedHouse, RollSixMove }
