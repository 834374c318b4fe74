using System.Text.Json.Serialization;

namespace Brelta.Server;

/// <summary>With its kind it decides what an item costs. The numbers go over the wire.</summary>
[JsonConverter(typeof(ExactName<Rarity>))]
public enum Rarity { Common, Special, Rare, Legendary }
