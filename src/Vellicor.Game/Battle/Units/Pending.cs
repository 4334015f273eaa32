namespace Vellicor.Game;

// Until the heroes and the skill table have landed: their own parts of these classes join by themselves.
public partial class UserCharacterInfo;
public partial class SkillData;
