namespace Vellicor.Game;

/// <summary>The texts of the prologue in their order. Each name contains the number of the part and the side on which the speaker stands.</summary>
public enum eDialogStep
{
    NONE = 0,
    STEP1_LEFT = 1,
    STEP1_RIGHT = 2,
    STEP2_RIGHT = 3,
    STEP2_LEFT = 4,
    STEP3_LEFT = 5,
}
