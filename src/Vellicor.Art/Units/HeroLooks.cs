/*
 * Lists the heroes as text, one per line: a name, then features separated by spaces that say what
 * to draw and in which colours. The drawing code of Humanoid asks for these features by key,
 * either as a form, a colour, a number or a mere presence, and falls back to defaults where a key
 * is missing. Forms become parts of sketch names, such as hat=crown for "hat/crown", so a new word
 * here needs a sketch of that name. Some features also steer each other: the torso decides the
 * colour of the arms, and certain hats suppress the front hair.
 */
namespace Vellicor.Art;

/// <summary>The looks of the player's heroes, in the notation of <see cref="UnitLook"/>.</summary>
static class HeroLooks
{
    /// <summary>
    /// Values after a key are told apart by position: the form comes first, then its colours. An
    /// empty place keeps later ones in position, as in mount=horse,brown,,navy. Left-out colours
    /// have fallbacks: shield=sun,crimson gives a crimson shield, while a plain shield=sun on
    /// Celestial takes sky from cloth=sky. A staff without a colour would be cyan, a bow is brown,
    /// and a sword is steel. Rows with far=bow name no near item, because that hand goes to the
    /// bowstring while an arrow is on it. Words without "=", such as woman, are features that are
    /// simply present.
    /// </summary>
    public const string Table = """
OrcAssassin            race=orc hair=mohawk,black scarf=red torso=leather cloth=black second=crimson near=scimitar far=dagger
Fencer                 hair=swept,brown beard=moustache hat=feather,violet gem=white torso=tunic cloth=violet second=white cape=violet short near=rapier
NightBlade             woman hair=pony,purple eyes=magenta scarf=purple torso=leather cloth=black second=purple near=katana far=dagger
Fanatic                hair=bald hat=hood,crimson torso=vest cloth=crimson second=black near=scimitar far=torch scarred
Fireslicer1            hair=spiky,orange eyes=amber scarf=orange torso=leather cloth=red second=amber near=katana,amber far=dagger,amber
Xslayer                hat=mask,black scarf=crimson torso=plate cloth=crimson metal=dark trim=crimson shoulder=spike near=katana far=katana
Slicer                 woman hair=bob,navy eyes=cyan hat=band,teal torso=leather cloth=teal second=black near=scimitar far=scimitar
Vanquisher             hat=winged,iron torso=plate cloth=violet metal=iron trim=gold cape=violet short near=scimitar far=scimitar
Champion               hair=spiky,yellow torso=plate cloth=red metal=steel shoulder=big cape=red near=sword shield=round tabard
Master                 hair=swept,black beard=full torso=leather cloth=navy second=steel cape=navy near=greatsword scarred
Spearmanx              hair=short,brown hat=coif torso=tunic cloth=teal second=brown near=spear shield=round
Highlord               hair=long,white beard=full hat=crown torso=plate cloth=navy metal=gold cape=navy hemmed near=hammer
Goldenwarrior          hat=winged,gold torso=plate cloth=red metal=gold trim=crimson shoulder=big cape=red near=greataxe
Celestial              woman hair=long,cream eyes=sky hat=circlet gem=sky torso=plate cloth=sky metal=white trim=gold wings=feather,white near=sword shield=sun
Cotinga                race=elf hair=mohawk,blue eyes=amber torso=leather cloth=blue second=amber wings=feather,blue near=spear
Efraim                 hair=long,black beard=moustache torso=plate cloth=teal metal=steel cape=teal hemmed near=greatsword tabard
Elvishbladedancer      race=elf woman hair=long,yellow eyes=green torso=leather cloth=teal second=gold near=katana far=katana
Lord                   hair=swept,grey beard=full hat=crown torso=plate cloth=crimson metal=iron shoulder=big cape=crimson hemmed collar=white near=greatsword
Navenger               race=fish hair=short,orange torso=plate cloth=orange metal=teal near=trident shield=round
Sentry                 hair=short,umber beard=full hat=helm torso=plate cloth=navy metal=steel near=spear shield=tower
Commanderx             hat=winged,steel plume=red torso=plate cloth=red metal=steel shoulder=big cape=red hemmed near=sword shield=tower
Horseman               beard=moustache hat=helm plume=navy torso=plate cloth=navy metal=steel near=spear mount=horse,brown,,navy
GrandKnight            hat=knight plume=red torso=plate cloth=blue metal=steel near=lance shield=kite mount=horse,cream,tan,blue barded
Hknight                hat=greathelm plume=green torso=plate cloth=green metal=steel near=lance shield=kite mount=horse,grey,white,green barded
Blackknight            hat=skullhelm,dark torso=plate cloth=crimson metal=dark trim=crimson near=greatsword shield=skull mount=horse,black,crimson,crimson
Heavycamelrider        skin=skin3 hair=short,black beard=full hat=turban,white torso=plate cloth=tan metal=bronze near=spear mount=camel,,,violet
Rogueknightfemale      woman hair=pony,crimson eyes=green torso=plate cloth=crimson metal=iron near=sword shield=kite mount=horse,black,crimson,crimson
Grandknightx           hat=knight,gold plume=white torso=plate cloth=white metal=gold trim=crimson near=lance shield=sun,crimson mount=horse,white,gold,crimson barded
Chaosrider             eyes=magenta hat=chaos,black torso=plate cloth=magenta metal=black trim=magenta near=scythe mount=horse,purple,magenta,black
Marksman               hair=short,orange beard=moustache hat=feather,forest gem=red torso=leather cloth=forest second=brown far=bow quiver
Ranger                 hair=swept,brown hat=hood,forest scarf=tan torso=leather cloth=green second=tan far=bow quiver
Elfranger              race=elf hair=long,cream eyes=green torso=leather cloth=teal second=cream cape=forest far=bow quiver
Bowrider               skin=skin2 hair=pony,black hat=band,red torso=leather cloth=orange second=cream far=bow quiver mount=horse,umber,black,orange
Masterbowman           hair=short,grey beard=full hat=kettle,bronze torso=plate cloth=red metal=bronze shoulder=round far=bow,red quiver
Hunteress              woman skin=skin2 hair=pony,crimson eyes=green hat=band,lime torso=vest cloth=brown second=lime far=bow quiver
Mountedbowman          skin=skin2 hair=short,black beard=moustache hat=turban,red torso=leather cloth=brown second=gold far=bow quiver mount=horse,tan,umber,red
Strongbowbow           hair=short,umber beard=full hat=coif torso=plate cloth=forest metal=iron far=bow,gold quiver wide=1.2
Assassinbow            woman hair=bob,black eyes=magenta hat=hood,black scarf=magenta torso=leather cloth=black second=magenta hemmed far=bow,dark quiver
Mysticdeadshot         race=elf woman hair=long,white eyes=cyan hat=circlet gem=cyan torso=leather cloth=violet second=cyan cape=violet far=bow,cyan quiver
Sylpharcher            race=elf woman hair=pony,lime eyes=green torso=leather cloth=green second=white wings=fairy,cyan far=bow,lime quiver hovers
Gryphonbow             race=elf hair=short,yellow torso=leather cloth=red second=cream far=bow quiver mount=gryphon
Archmagef              woman hair=long,cream eyes=blue hat=wizard,blue torso=dress cloth=blue second=gold far=crystal,cyan
Greatmagef             woman hair=hime,black eyes=amber hat=wizard,crimson torso=dress cloth=crimson second=amber far=staff,amber
Enchantress            woman hair=long,crimson eyes=violet hat=circlet gem=violet torso=dress cloth=violet second=pink cape=violet short far=staff,pink
Redmage                hair=spiky,umber hat=wizard,red torso=robe cloth=red second=amber far=staff,orange
Prophetess             woman hair=long,violet eyes=violet hat=hood,cream torso=dress cloth=cream second=violet hemmed far=sunstaff,violet
Xadept                 hair=bald hat=hood,orange torso=robe cloth=orange second=umber hemmed far=crook,amber
Msorcerer              hair=swept,sky eyes=cyan hat=circlet gem=cyan torso=robe cloth=navy second=cyan cape=navy far=crystal,cyan
Tempestmage            hair=spiky,cream eyes=yellow torso=robe cloth=navy second=yellow cape=sky far=staff,yellow
Menchantress           woman hair=twin,cream eyes=pink hat=circlet gem=pink torso=dress cloth=pink second=white far=wand,pink stance=cast
Seeress                woman skin=skin3 hair=hime,black eyes=cyan hat=circlet gem=cyan torso=dress cloth=teal second=gold far=orb,cyan stance=cast
Scribe                 kind hair=short,brown hat=band,cream torso=robe cloth=brown second=cream near=wand far=book,red stance=cast
Blizzard               woman hair=hime,white eyes=sky hat=crown,steel torso=dress cloth=ice second=blue trim=steel cape=blue collar=white far=crystal,ice
Elvengs                race=elf hair=long,yellow eyes=teal hat=circlet gem=lime torso=robe cloth=teal second=gold cape=teal far=crystal,lime
Icefairy               race=elf woman hair=twin,ice eyes=cyan hat=circlet gem=cyan torso=dress cloth=sky second=white trim=steel wings=fairy,ice far=crystal,cyan hovers
Woodlandenchanter      race=elf kind hair=long,brown eyes=lime horns=brown torso=robe cloth=forest second=lime far=crook,lime
Humanqueen             woman hair=hime,yellow eyes=violet hat=crown torso=dress cloth=magenta second=white cape=crimson hemmed far=sunstaff,pink
Necromancer            skin=pale eyes=lime hat=hood,purple torso=robe cloth=purple second=black trim=bronze shoulder=spike cape=black hemmed far=skull,lime
Masterofdarkness       skin=pale eyes=red hat=chaos,dark torso=robe cloth=black second=crimson trim=crimson shoulder=spike cape=crimson far=skull,red
Darkwizard             skin=pale hair=short,white beard=long eyes=magenta hat=wizard,navy torso=robe cloth=navy second=purple far=skull,magenta
Archnecromancer        race=skeleton eyes=lime hat=crown torso=robe cloth=black second=crimson shoulder=spike cape=purple far=skull,lime
Whitecleric            kind hair=short,brown hat=mitre,white torso=robe cloth=white second=sky far=sunstaff,yellow
Whitemage              woman hair=bob,pink eyes=magenta hat=circlet gem=pink torso=dress cloth=white second=pink far=sunstaff,pink
Shyde                  race=elf woman hair=twin,green eyes=green torso=dress cloth=lime second=white wings=fairy,lime far=wand,lime hovers stance=cast
Windlasher             race=elf woman hair=long,teal eyes=teal hat=circlet gem=cyan torso=dress cloth=white second=teal trim=gold far=crook,cyan
Enlightenedarchmage    kind hair=short,white beard=long hat=wizard,white torso=robe cloth=white second=gold far=sunstaff,yellow
Wisp                   woman skin=ice hair=spiky,cyan eyes=sky torso=dress cloth=cyan second=white wings=fairy,white far=orb,cyan hovers size=.9 stance=cast
Zealot                 hair=bald,brown beard=full hat=band,white torso=robe cloth=crimson second=white far=sunstaff,red
Highelvesfaerie        race=elf kind hair=long,cream eyes=sky torso=robe cloth=sky second=gold wings=fairy,yellow far=sunstaff,sky hovers
Elynia                 race=elf woman hair=hime,yellow eyes=green hat=circlet gem=lime torso=dress cloth=white second=lime wings=feather,white far=crook,lime
Druid                  race=elf woman hair=braid,orange eyes=green hat=circlet gem=lime torso=robe cloth=green second=cream far=crook,lime
Shaman                 race=orc hair=mohawk,white torso=bare second=brown shoulder=spike collar=tan far=totem,orange
Sylph                  race=elf woman hair=long,ice eyes=teal torso=dress cloth=teal second=white wings=fairy,ice far=wand,cyan hovers stance=cast
Acolyte                kind hair=short,orange torso=robe cloth=tan second=white near=mace far=book,blue stance=cast
Adeptn                 woman hair=bun,brown eyes=sky torso=robe cloth=sky second=white near=wand,yellow far=book,sky stance=cast
Melime                 woman hair=long,orange eyes=amber hat=crown torso=dress cloth=amber second=white wings=feather,cream far=sunstaff,amber
Bloodswordsman         skin=pale hair=swept,white eyes=red torso=plate cloth=black metal=crimson trim=gold cape=black near=greatsword,red shield=skull
""";
}
