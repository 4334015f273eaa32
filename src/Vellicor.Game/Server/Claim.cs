using Roveru77;

namespace Vellicor.Game;

/// <summary>
/// Something that the server marks as given and the game then hands out. When the server's yes was lost on the way, it refuses the next try:
/// then the player gets it all the same.
/// </summary>
sealed class Claim
{
    bool isOpen;

    /// <summary>To be asked once for every answer.</summary>
    public bool IsGranted(eServerResult result, object data)
    {
        bool isRefused = data is Refused, isGranted = result == eServerResult.OK || isOpen && isRefused;
        isOpen = result != eServerResult.OK && !isRefused;
        return isGranted;
    }
}
