using System.Text.Json.Serialization;

namespace Brelta.Server;

/// <summary>Where an item is to be had. The numbers go over the wire.</summary>
[JsonConverter(typeof(ExactName<ItemSource>))]
public enum ItemSource { Shop, Pass, Invite, Wheel, DiscountPackage, Puzzle, Collection, Challenge, Building, IranTour }
