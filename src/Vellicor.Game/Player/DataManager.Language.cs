using static Vellicor.Protocol.eSupportLanguage;

namespace Vellicor.Game;

public sealed partial class DataManager : Singleton<DataManager>
{
    /// <summary>The language that the player chose, else that of the machine.</summary>
    public static eSupportLanguage GetSystemLanguage()
    {
        int choice = GameOption.GetOptionValue(eOptionType.GameLanguage);
        return (choice >= 1 && choice <= Language.All.Length ? Language.All[choice - 1] : Language.OfMachine(World.Current.GetService<IMachine>().Language)).ID;
    }

    /// <summary>Korean, Japanese and Chinese have fonts and word orders of their own.</summary>
    public static bool IsMultibyteLanguage() => GetSystemLanguage() is Korean or Japanese or ChineseSimplified;
}
