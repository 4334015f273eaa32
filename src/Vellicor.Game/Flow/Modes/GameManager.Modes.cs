namespace Vellicor.Game;

public sealed partial class GameManager
{
    void StartPrologue(float delay) => RunStartStage(delay);
}
