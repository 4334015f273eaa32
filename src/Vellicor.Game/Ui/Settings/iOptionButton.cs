namespace Vellicor.Game;

/// <summary>The row of an option. It is told which of its buttons was clicked.</summary>
public interface iOptionButton
{
    void SetSelect(OptionButton button);
}
