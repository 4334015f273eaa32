namespace Vellicor.Game;

public enum eReinforceOutcome
{
    /// <summary>There was no attempt: the item is gone, has its highest level, or materials are missing. Nothing has changed.</summary>
    NotAttempted,
    Failed,
    Succeeded,
}
