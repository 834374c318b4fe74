/*
 * Gives a country's page the same behaviour under another title.
 */
namespace Brelta.Client;

public sealed class IranTourismCountryTicketHolderView : IranTourismCityTicketHolderView
{
    protected override string TitleFormatKey => "travel.tickets_need_travel";
}
