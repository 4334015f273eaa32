namespace Vellicor.Game;

/// <summary>The row of an option. Its buttons call <see cref="SetSelect"/> when they are clicked.</summary>
public interface iOptionButton
{
    void SetSelect(OptionButton button);
}
