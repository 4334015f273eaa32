namespace Vellicor.Game;

public enum eConsumeType
{
    None = 0,
    SpecialConsumeItem = 1,
    Portion = 2,
    MagicScroll = 3,
}
