using static Vellicor.Protocol.eSupportLanguage;

namespace Vellicor.Game;

public sealed partial class DataManager : Singleton<DataManager>
{
    /// <summary>The language that the player has chosen, or that of the machine.</summary>
    public static eSupportLanguage GetSystemLanguage()
    {
        int choice = GameOption.GetOptionValue(eOptionType.GameLanguage);
        bool isChosen = choice >= 1 && choice <= Language.All.Length;
        Language language = isChosen ? Language.All[choice - 1] : Language.GetMachineLanguage(World.Current.GetService<IMachine>().Language);
        return language.ID;
    }

    /// <summary>Whether the player's language is Korean, Japanese or Chinese.</summary>
    public static bool IsMultibyteLanguage() => GetSystemLanguage() is Korean or Japanese or ChineseSimplified;
}
