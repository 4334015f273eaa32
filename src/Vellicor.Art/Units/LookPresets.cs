namespace Vellicor.Art;

/// <summary>Words that many looks share: in a <see cref="UnitLook"/>, one word such as "dwarf" stands for all words of its row.</summary>
static class LookPresets
{
    const string Table = """
dwarf      size=.84 wide=1.25 hair=short,orange beard=long
elf        race=elf hair=long,yellow
fairy      woman race=elf hovers size=.86 wings=fairy,pink hair=twin,pink torso=dress
orc        race=orc hair=mohawk,black
goblin     race=goblin size=.88 hair=mohawk,red torso=leather
kobold     race=lizard size=.82
drake      race=lizard wings=bat,red
mer        race=fish near=trident
troll      race=troll torso=bare wide=1.45 thick=1.5 reach=1.2 head=.78 heady=1 headx=4 size=1.12 hair=mohawk,orange
ogre       race=orc skin=tan torso=bare wide=1.62 thick=1.68 reach=1.2 head=.75 heady=2 headx=5 size=1.18 hair=bald near=club
cyclops    race=cyclops torso=bare wide=1.6 thick=1.65 reach=1.2 head=.8 heady=1 headx=4 size=1.2 near=club
yeti       race=yeti torso=fur cloth=white wide=1.55 thick=1.7 reach=1.25 head=.8 heady=3 headx=4 size=1.14
minotaur   race=bull torso=bare wide=1.5 thick=1.5 reach=1.15 head=.82 heady=1 headx=4 size=1.12 near=greataxe
skeleton   race=skeleton
zombie     race=rotten torso=rags
ghost      race=shadow torso=ghost hat=hood
demon      race=demon horns=dark wings=bat,crimson hair=swept,black
satyr      horns=bone collar=brown skin=skin3 torso=vest beard=full trousers=brown
vampire    skin=pale eyes=red cape=crimson hair=swept,black hovers
""";

    static readonly Dictionary<string, string> presets = TextTable.Parse(Table);

    /// <summary>
    /// The description of a look for which the name of a preset stands, such as "race=elf hair=long,yellow" for "elf". Null if no preset has that name.
    /// </summary>
    public static string? Find(string name) => presets.GetValueOrDefault(name);
}
