using Roveru77;

namespace Vellicor.Game;

/// <summary>One request joins the season and leaves it; both windows end it here.</summary>
static class IslandParticipation
{
    public static void End(Component window, eServerResult result, object data)
    {
        if (result != eServerResult.OK || data is not IslandParticipantResult answer)
        {
            Toast.Tell(eToastMessage.OccurError);
            return;
        }
        WorldMapIsland.Instance.DoSetParticipant(answer.participant, answer.usedPurchasedTicket);
        window.CloseWindow(eMessageBoxResult.Confirm);
    }
}
