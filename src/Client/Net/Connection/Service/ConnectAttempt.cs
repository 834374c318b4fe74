namespace Brelta.Client;

/// <summary>One try to get online, from the login to the end of the load. Once it is given up, its work changes nothing.</summary>
sealed class ConnectAttempt
{
    readonly TaskCompletionSource givenUp = new(TaskCreationOptions.RunContinuationsAsynchronously);

    public Task GivenUp => givenUp.Task;

    public bool IsGivenUp => GivenUp.IsCompleted;

    /// <summary>The socket is open and the player's data is being fetched.</summary>
    public bool IsLoading { get => field && !IsGivenUp; set; }

    public void GiveUp() => givenUp.TrySetResult();
}
