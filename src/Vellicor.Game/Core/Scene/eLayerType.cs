namespace Vellicor.Game;

/// <summary>
/// The layers group scene objects, such as those of the guild window. They have no effect on the order in which objects are drawn, or on touches.
/// </summary>
public enum eLayerType
{
    Default = 0,
    TransparentEffects = 1,
    IgnorePick = 2,
    Water = 4,
    UI = 5,
    Unit = 8,
    Popup = 9,
    MessageBox = 10,
    SystemPopup = 11,
    Graph = 12,
    UIEffect = 13,
    WorldMap = 14,
    WorldMapUI = 15,
    WorldMapUnit = 16,
    WindowBack = 17,
    WorldMapMenuUI = 18,
    WorldMapUI2 = 19,
    GuildUI = 20,
    GuildUIUnit = 21,
    GuildNameUI = 22,
    Black = 23,
    SkillEffect = 24,
    HibernateUI = 25,
}
