namespace Brelta.Client;

/// <summary>How a notice looks. Good and bad news differ in their sign too, for those who can't tell the colours apart.</summary>
sealed record NoticeKind(Color Color, string? Icon)
{
    public static readonly NoticeKind Plain = new(Color.White, null);
    public static readonly NoticeKind Success = new(Color.Parse("#6BE39A"), "icon-check-circle");
    public static readonly NoticeKind Error = new(Color.Parse("#FF9A9B"), "icon-alert-circle");
}
