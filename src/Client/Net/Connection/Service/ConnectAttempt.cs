namespace Brelta.Client;

/// <summary>One try to get online, from the login to the end of the load. Once it is given up, its work changes nothing.</summary>
sealed class ConnectAttempt
{
    readonly TaskCompletionSource givenUp = new();

    /// <summary>Ends a moment after the attempt was given up, never inside the caller.</summary>
    public Task GivenUp => givenUp.Task;

    public bool IsGivenUp { get; private set; }

    /// <summary>Somebody waits for it. Else the game tries by itself, behind what the player looks at.</summary>
    public bool IsAsked { get; init; } = true;

    /// <summary>The socket is open and the player's data is being fetched.</summary>
    public bool IsLoading { get => field && !IsGivenUp; set; }

    public void GiveUp()
    {
        IsGivenUp = true;
        Host.Current.Post(() => givenUp.TrySetResult());
    }
}
