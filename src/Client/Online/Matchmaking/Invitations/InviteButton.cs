namespace Brelta.Client;

/// <summary>Sends an invitation, and gives way to a tick once it has really gone out.</summary>
public sealed class InviteButton : Stack
{
    public readonly Button inviteButton;

    readonly Row checking = new()
    {
        Gap = 10,
        Along = Align.Center,
        Active = false,
        Children =
        [
            new Image("icon-check-circle") { Width = 48, Height = 48, Tint = Look.DarkGreen },
            new TextPrefab("matchmaking.invited", Look.Small) { Weight = Weight.Bold, Color = Look.DarkGreen },
        ],
    };

    /// <param name="mayInvite">Tells the player by itself why not.</param>
    /// <param name="send">False when the invitation didn't go out.</param>
    public InviteButton(string key, Tone tone, Func<Task<bool>> mayInvite, Func<Task<bool>> send)
    {
        Width = 220;
        Height = 88;
        Add(inviteButton = new Button(key, tone, size: ButtonSize.Small), checking);
        inviteButton.PressedAsync = async () =>
        {
            inviteButton.Interactable = false;
            if (await Await(mayInvite()))
            {
                var isSent = await send();
                IsSent = isSent;
                // A failure is told of even when the list has been closed meanwhile.
                if (!isSent)
                    await Toast.BanOr("matchmaking.invite_failed");
            }

            inviteButton.Interactable = true;
        };
    }

    public bool IsSent
    {
        get => checking.Active;
        set
        {
            checking.Active = value;
            inviteButton.Active = !value;
        }
    }
}
