using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Tokens;

namespace Brelta.Server;

/// <summary>Signs and checks tokens. They alone follow the system's clock, because the client's package holds them against it.</summary>
sealed class Tokens(ServerSettings settings)
{
    readonly JsonWebTokenHandler handler = new() { SetDefaultTimesOnTokenCreation = false };

    // Two keys, so that neither kind of token passes for the other.
    readonly SymmetricSecurityKey loginKey = new([.. settings.SigningKey, 1]);
    readonly SymmetricSecurityKey refreshKey = new([.. settings.SigningKey, 2]);

    public object Issue(Account account, bool created = false) => new
    {
        created = created.OrNone(),
        token = Sign(account, loginKey, settings.TokenLifetime),
        refresh_token = Sign(account, refreshKey, settings.RefreshTokenLifetime),
    };

    public string? UserOfLogin(string? token) => UserOf(token, loginKey);

    public string? UserOfRefresh(string? token) => UserOf(token, refreshKey);

    string Sign(Account account, SecurityKey key, TimeSpan lifetime)
    {
        var now = DateTimeOffset.UtcNow;
        var claims = new { tid = Guid.NewGuid(), uid = account.Id, usn = account.Player.username, exp = (now + lifetime).ToUnixTimeSeconds(), iat = now.ToUnixTimeSeconds() };
        return handler.CreateToken(ServerJson.Write(claims), new SigningCredentials(key, SecurityAlgorithms.HmacSha256));
    }

    string? UserOf(string? token, SecurityKey key)
    {
        var demands = new TokenValidationParameters
        {
            IssuerSigningKey = key,
            ValidAlgorithms = [SecurityAlgorithms.HmacSha256],
            ValidateIssuer = false,
            ValidateAudience = false,
            ClockSkew = TimeSpan.Zero,
        };
        // With the key at hand it has nothing to wait for.
        return handler.ValidateTokenAsync(token, demands).Result is { IsValid: true, SecurityToken: JsonWebToken valid } ? valid.GetPayloadValue<string>("uid") : null;
    }
}
