namespace Vellicor.Game;

/// <summary>Hears which of its choices was touched.</summary>
public interface iOptionButton
{
    void SetSelect(OptionButton button);
}
