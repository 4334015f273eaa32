/*
 * Holds a block of creature and character descriptions as plain text, one entry per line, so that
 * a look is changed by editing data rather than drawing code. Nothing here runs: the text is a
 * compile-time constant inside a static partial class, and only code in that same class can reach
 * it by its bare name, since the constant has no access modifier and is therefore private. Lines
 * starting with # split the entries into groups such as bosses, guards, riders, archers, mages and
 * healers. A malformed entry still compiles, because the compiler sees just a string.
 */
namespace Vellicor.Art;

static partial class MonsterLooks
{
    /// <summary>
    /// An entry is a name, padding spaces, then space-separated words: either bare flags (skeleton,
    /// woman, quiver) or key=value pairs whose value may be a comma list, so no space may follow a
    /// comma. List position matters: mount=camel,bronze,,red leaves its third slot empty so that
    /// red stays fourth, and dropping a comma would shift it. Trailing slots can be left out, as in
    /// hat=kettle beside hat=kettle,iron. Sizes use a decimal point and may omit the leading zero
    /// (.78). The closing quotes sit at column zero, so no indentation is stripped, and a C#
    /// comment placed inside would become data.
    /// </summary>
    const string BossesAndJobs = """
# Bosses
Dabaddon               demon skin=crimson horns=black hat=crown wings=bat,black torso=plate metal=black trim=red near=scythe size=1.14
Dabomination           yeti race=yeti cloth=rot skin=lime near=cleaver size=1.2
Dancient               beast=tree main=umber second=amber blooming flower=red size=1.16
Dancientcyclop         cyclops skin=skin2 second=umber near=bone size=1.24
Davatarearth           beast=golem main=bronze second=lime moss size=1.14
Dbabyyeti              yeti cloth=ice skin=blue size=.78
Dbarbarian             hair=long,yellow skin=skin2 collar=umber torso=bare second=umber wide=1.3 thick=1.3 near=greatsword
Dblackwidow            beast=spider main=black second=crimson size=1.16
Dbonepirate            skeleton hat=tricorn,black patch torso=coat cloth=crimson second=gold near=scimitar far=lantern,cyan
Dbrainwose             beast=tree main=violet second=pink eyes=cyan
Dbrave                 hair=braid,black skin=skin3 hat=leaves,white paint=red torso=vest cloth=tan second=red near=axe shield=round,orange
Dcalmknight            hat=greathelm,white torso=plate metal=white trim=sky cloth=sky tabard near=greatsword cape=sky
Dcarpetrider1          hair=short,black skin=skin3 beard=full hat=turban,cyan torso=vest cloth=violet second=white mount=carpet,red,gold,crimson near=scimitar
Dchampion              hat=legion,gold plume=white torso=plate metal=gold trim=crimson shoulder=big near=sword shield=sun,crimson cape=white
Dchaoswyvern           beast=wyvern main=purple second=black wings=crimson size=1.08
Dchimera               beast=chimera main=tan second=cream mane=orange wings=crimson size=1.1
Dcommander             orc hat=legion,dark plume=orange torso=plate metal=iron trim=orange cape=orange near=greatsword
Dcrow                  beast=bird main=black second=dark beak=grey size=1.1
Ddarkknight            hat=skullhelm,black eyes=violet torso=plate metal=black trim=violet cape=violet near=greatsword,violet
Ddeathbringer          race=shadow eyes=red torso=ghost cloth=black hat=hood,black near=scythe size=1.1
Ddeathlord             skeleton eyes=cyan hat=skullhelm,dark torso=plate metal=dark trim=cyan cape=navy near=greataxe,cyan size=1.1
Ddemondespot           demon skin=purple horns=bone torso=robe cloth=black second=magenta hat=crown far=skull,magenta wings=bat,purple size=1.1
Ddemonlord             demon skin=red horns=gold torso=plate metal=gold trim=black near=greatsword,orange wings=bat,crimson size=1.14
Ddemonoverlord         demon skin=dark horns=red eyes=red torso=scales metal=crimson near=flail shield=skull wings=bat,black size=1.18
Ddemonwarrior          demon skin=orange horns=umber torso=bare second=black near=greataxe wings=bat,orange size=1.06
Ddestroyer             beast=golem main=dark second=red size=1.2
Ddrakechancellor       drake skin=violet crest=gold torso=robe cloth=purple second=gold far=sunstaff,yellow wings=bat,violet hat=crown size=1.06
Ddrakenoble            drake skin=gold crest=crimson torso=coat cloth=crimson second=gold near=rapier wings=bat,gold
Deldervampire          vampire hair=long,white beard=moustache torso=coat cloth=black second=crimson wings=bat,dark near=rapier,red
Delementalearth        beast=golem main=umber second=orange size=1.06
Deyestalk              beast=eye main=purple second=lime
Dfoaphydra             beast=hydra main=sky second=white wings=blue
Dgoliath               cyclops skin=grey second=crimson near=hammer size=1.28
Dgorer                 beast=boar main=umber second=brown mane=black size=1.16
Dgrovigliofatale       beast=tree main=dark second=crimson eyes=red dead size=1.1
Dhero                  woman hair=long,crimson hat=winged,gold torso=plate metal=steel cloth=red tabard wings=feather,white near=spear shield=round,red
Dhorhami               race=lizard skin=cyan crest=white hat=crown torso=robe cloth=blue second=white far=trident,ice stance=staff
Dinfiltrator           goblin hat=mask,dark torso=leather cloth=dark second=lime near=dagger far=bomb
Dleopardrider          elf hair=pony,umber skin=skin3 hat=leaves,green torso=vest cloth=forest second=yellow mount=leopard,amber,cream,forest near=spear
Dlizardrider           kobold skin=lime crest=red torso=scales metal=bronze mount=lizard,teal,cream,crimson near=lance
Dmonster               yeti cloth=purple skin=lime size=1.2 near=club
Dofficer               hair=bob,black hat=tricorn,black torso=coat cloth=crimson second=white far=trumpet,gold near=sword
Dorcishwarbanner       orc hair=mohawk,red torso=leather cloth=red second=black far=flag,crimson shoulder=spike
Drhamikai              race=lizard skin=crimson crest=yellow hat=crown torso=robe cloth=red second=amber far=staff,orange
Dsatyrhero             satyr hair=long,orange hat=leaves,gold near=greatsword cloth=forest second=umber
Dseaorc                orc skin=fish hair=long,forest patch torso=vest cloth=navy second=teal near=anchor,iron stance=heavy
Dserf                  hair=spiky,umber scarred torso=rags cloth=grey near=spade far=torch
Dshapeshifter          beast=slime main=violet mud size=1.1
Dslasher               skeleton eyes=yellow hat=band,crimson near=cleaver far=cleaver cloth=umber
Dsnoutyrusher          goblin hat=horned,iron torso=bare second=umber mount=boar,brown,tan,umber near=lance
Dspook                 ghost cloth=white eyes=red hat=hood,white far=lantern,orange size=1.1 stance=cast
Dterroredeibigfoot     yeti cloth=umber skin=rot near=claw far=claw size=1.24
Dtriplehydra           beast=hydra main=green second=yellow wings=crimson size=1.08
Dtshaman               troll skin=forest hair=mohawk,crimson far=skull,lime second=crimson collar=bone paint=white
Dtusker                minotaur skin=iron second=navy torso=plate metal=bronze near=hammer
Dtyrserker             dwarf hair=spiky,white hat=horned,gold paint=blue torso=bare second=blue collar=white near=axe,cyan far=axe,cyan size=.96
Dundine                beast=water main=blue second=cyan
Dwatergod              mer skin=blue crest=gold beard=long,white hat=crown torso=scales metal=gold near=trident,yellow cape=teal size=1.14
Dwatersavage           mer skin=green crest=magenta paint=white torso=bare second=magenta near=bone shield=scale,magenta stance=shield
Dwyvern                beast=wyvern main=violet second=cream wings=magenta
Dyoungeyestalk         beast=eye main=teal second=pink size=.8
# Guards
Custodian              hair=short,grey beard=full hat=kettle,iron torso=mail cloth=brown near=mace far=lantern,yellow
Deathlord              skeleton eyes=red hat=chaos,black torso=plate metal=black trim=crimson near=sword,red shield=skull cape=crimson
Eliteprotector         hat=knight,steel plume=gold torso=plate metal=white trim=gold near=spear shield=sun,blue
Goldprotector          hat=knight,gold plume=red torso=plate metal=gold trim=crimson near=sword shield=tower,crimson
Guardn                 hair=short,brown beard=moustache hat=kettle,red torso=mail cloth=yellow second=red near=halberd
Heavyprotector         hat=greathelm,iron torso=plate metal=iron wide=1.3 thick=1.15 near=flail shield=tower,dark
King                   hair=long,umber beard=full hat=crown torso=robe cloth=blue second=white cape=red hemmed collar=white near=sword
Gallant                hair=swept,yellow torso=plate metal=steel cloth=violet tabard cape=violet near=rapier shield=kite,violet
Warriortt              race=lizard skin=lime crest=forest shell wide=1.2 thick=1.2 torso=vest cloth=umber second=brown near=axe shield=wood
Major                  race=lizard skin=crimson crest=gold hat=feather,crimson gem=white torso=plate cloth=crimson tabard near=sword shield=round
Dgiantporcupine        beast=porcupine main=brown second=cream mane=umber size=1.14
Dshocktrooper          orc hat=greathelm,iron torso=plate metal=iron trim=lime near=mace shield=spiked,forest
Dsilverporcupine       beast=porcupine main=iron second=white mane=grey
Dsmith                 hair=bald beard=full,black skin=skin2 torso=apron cloth=brown second=umber wide=1.25 thick=1.2 near=hammer
Dveteran               hair=long,grey patch scarred beard=full,grey hat=legion,bronze plume=crimson torso=plate metal=bronze near=sword shield=round,umber
Dxcommander            hat=skullhelm,gold eyes=red torso=plate metal=gold trim=black near=greatsword cape=black hemmed
# Riders
Grimknight             hat=greathelm,dark torso=plate metal=dark trim=steel mount=horse,grey,black,black barded near=scythe
Prophet                hair=long,white beard=long kind hat=hood,cream torso=robe cloth=cream second=tan mount=camel,cream,,white far=sunstaff,yellow
Riderxx                hair=short,brown hat=kettle torso=leather cloth=green second=cream mount=horse,tan,cream,green near=sword
Rogueknightdefend      hat=helm,dark scarf=crimson torso=plate metal=dark trim=crimson mount=horse,umber,black,crimson near=sword shield=skull
Dcamelmaster           skin=skin3 beard=full hair=short,black hat=turban,red torso=coat cloth=white second=gold mount=camel,bronze,,red near=scimitar
Dmountedgenerallance   hair=short,white beard=moustache hat=legion,gold plume=crimson torso=plate metal=gold mount=horse,white,white,crimson barded near=lance cape=crimson
Dlordofthedeep         mer skin=navy crest=cyan hat=crown torso=scales metal=teal mount=lizard,blue,ice,teal near=trident,cyan
Dhorse                 beast=horse main=black mane=crimson size=1.08
Doxrider               orc hat=horned,bronze torso=bare second=crimson mount=ox,umber,tan,crimson near=greataxe
Drabidhound            beast=wolf main=crimson second=black size=1.14
Dratrider              goblin hat=helm,bronze torso=leather cloth=brown second=tan mount=rat,grey,pink,brown near=spear
Dshooter               hair=short,black skin=skin2 hat=feather,black gem=red torso=coat cloth=brown second=red mount=horse,black,umber,umber near=musket
Dskeletonrider         skeleton hat=helm,iron cloth=navy mount=horse,bone,dark,navy near=lance eyes=cyan
Dsquire                hair=bob,orange torso=tunic cloth=sky mount=horse,cream,orange,sky near=spear shield=round
Dsteerer               elf hair=pony,yellow hat=band,teal torso=leather cloth=teal second=white mount=gryphon,steel,white,teal near=spear
# Archers
Archer                 hair=short,umber hat=band,red torso=leather cloth=red second=cream far=bow quiver
Huntsman               hair=short,umber beard=full hat=straw,umber gem=orange torso=leather cloth=orange second=brown far=bow quiver
Poacher                hair=spiky,brown scarf=brown torso=rags cloth=tan second=brown far=bow quiver
Trapper                hair=short,black beard=moustache hat=furhat,grey collar=grey torso=leather cloth=brown second=tan far=bow,umber pack
Bowman                 hair=short,yellow hat=kettle torso=mail cloth=blue far=bow quiver
Mhunter                mer skin=cyan crest=yellow near=- torso=vest cloth=navy second=yellow far=bow,teal quiver
Woodsman               hair=short,orange beard=full hat=furhat,red collar=tan torso=tunic cloth=red far=bow quiver
OrcArcher              orc hair=long,black hat=band,red torso=leather cloth=crimson second=tan far=bow,red quiver
GruntBow               orc hair=bald torso=bare second=brown shoulder=spike far=bow,umber quiver
Slurbow                orc hair=short,black hat=kettle,dark torso=leather cloth=dark second=red near=crossbow quiver
SovereignBow           orc hat=crown hair=long,black torso=plate metal=bronze cape=red far=bow,red quiver
Xbowman                hair=short,brown hat=coif torso=mail cloth=navy near=crossbow quiver
Longbowman             hair=bob,umber hat=feather,blue gem=yellow torso=leather cloth=blue second=tan far=bow,tan quiver
Banebow                skeleton eyes=lime hat=hood,forest cloth=forest far=bow,lime quiver
Uarcher                race=rotten hair=spiky,navy torso=leather cloth=navy second=umber far=bow,navy quiver
Boneshooter            skeleton cloth=umber far=bow,bone quiver
Archerbow              woman hair=short,orange torso=leather cloth=red second=cream far=bow,orange quiver
Civilianbow            hair=short,black hat=straw,tan torso=rags cloth=sky second=brown far=bow quiver
Cobrastrikerbow        race=lizard skin=forest crest=red torso=scales metal=green far=bow,lime quiver
Forestwardenbow        elf hair=long,forest hat=leaves,lime torso=leather cloth=forest second=lime far=bow,lime quiver
Horsearcher            hair=pony,black skin=skin2 hat=furhat,red torso=coat cloth=red second=cream mount=horse,bronze,black,red far=bow quiver
Hummingbird            hair=short,umber beard=moustache hat=kettle torso=mail cloth=forest second=lime near=crossbow quiver
Hunter2                hair=swept,brown scarf=forest torso=vest cloth=forest second=tan far=bow quiver pack
Hunternewx             woman race=lizard skin=lime crest=magenta torso=tunic cloth=violet far=bow quiver collar=white
Marksmanewx            race=lizard skin=teal crest=pink hat=tricorn,violet torso=coat cloth=violet second=cream near=crossbow
Nobleranger            elf hair=long,white hat=circlet gem=cyan torso=leather cloth=white second=gold cape=blue far=bow,gold quiver
Smuggler               hair=short,grey patch hat=headscarf,red torso=vest cloth=navy second=red near=musket pack
Snipern                hair=short,dark hat=hood,dark scarf=dark torso=leather cloth=dark second=grey near=musket cape=grey
Soulshooter            race=shadow eyes=cyan hat=hood,navy torso=ghost cloth=navy far=bow,cyan quiver
Xarcherbow             hair=mohawk,red skin=skin3 paint=white torso=bare second=red far=bow,red quiver
Xoverlordbow           orc hat=horned,crimson torso=plate metal=crimson trim=black cape=black far=bow,red quiver
Baroncrossbow          hair=swept,grey beard=moustache hat=crown torso=coat cloth=violet second=white cape=violet near=crossbow,gold
Avenger                elf woman hair=pony,crimson torso=leather cloth=black second=red cape=crimson far=bow,crimson quiver
Captain                hair=long,umber beard=full hat=tricorn,navy torso=coat cloth=navy second=gold far=bow,gold quiver
Sharpshooter           elf hair=short,yellow hat=feather,green gem=red torso=leather cloth=lime second=brown near=crossbow,lime quiver
Dsatyrarcher           satyr hair=spiky,umber cloth=brown second=forest far=bow,brown quiver
# Mages
SeaserpentBoss         beast=serpent main=teal second=cream wings=orange size=1.14
Archmage               hair=long,white beard=long hat=wizard,blue torso=robe cloth=blue second=gold cape=navy far=crystal,cyan
Eldermage              hair=long,grey beard=long hat=hood,brown torso=robe cloth=brown second=cream far=staff,lime
Greatmage              hair=long,grey beard=long hat=turban,crimson gem=cyan torso=robe cloth=crimson second=cream cape=crimson far=staff,cyan
Mage                   hair=short,brown hat=wizard,violet torso=robe cloth=violet second=cream far=staff,cyan
Magef                  woman hair=twin,orange hat=wizard,teal torso=dress cloth=teal second=cream far=staff,orange
Redmagef               woman hair=pony,orange hat=circlet gem=yellow torso=dress cloth=red second=white cape=red short far=staff,orange
Sorceress              woman hair=long,black hat=circlet gem=magenta torso=dress cloth=purple second=magenta far=orb,magenta stance=cast
Augur                  hair=bald skin=skin3 hat=turban,yellow torso=robe cloth=teal second=yellow far=orb,yellow stance=cast
Initiate               race=shadow eyes=orange hat=hood,umber torso=robe cloth=umber second=orange far=wand,orange stance=cast
FireGhost              ghost cloth=orange eyes=yellow hat=hood,red far=fire near=fire stance=cast
DragonBoss             beast=dragon main=black second=crimson wings=purple horn=amber size=1.12
Orcishshamanblack      orc hair=long,grey torso=robe cloth=black second=bone far=totem,violet collar=dark
Orcishshamanred        orc hair=bald hat=leaves,crimson torso=robe cloth=crimson second=tan far=totem,orange collar=tan
Diviner                woman hair=hime,white eyes=cyan torso=dress cloth=navy second=cyan far=orb,cyan stance=cast hat=circlet gem=cyan
Forestmage             elf hair=short,orange hat=leaves,orange torso=robe cloth=lime second=brown far=crook,orange
Goldmage               hair=swept,umber hat=wizard,gold torso=robe cloth=gold second=crimson trim=crimson far=sunstaff,red
Goldmagefemale         woman hair=long,umber hat=circlet gem=red torso=dress cloth=gold second=white trim=crimson far=sunstaff,red
Guardian               hat=winged,sky torso=robe cloth=sky second=white shoulder=big,steel far=crystal,ice wings=feather,ice
Icesorceress           woman hair=twin,cyan hat=furhat,white collar=white torso=dress cloth=sky second=white far=crystal,ice
Initiatef              woman hair=pony,brown torso=dress cloth=cream second=violet far=wand,violet stance=cast
Initiatem              hair=short,yellow kind torso=robe cloth=cream second=blue far=book,blue stance=cast
Maiden                 woman race=lizard skin=cyan crest=pink hat=leaves,pink torso=dress cloth=white second=pink far=wand,pink stance=cast
Naturemage             hair=long,umber beard=full hat=leaves,green torso=robe cloth=green second=brown far=crook,yellow
Overlord               hat=chaos,black eyes=magenta torso=robe cloth=purple second=black shoulder=spike,black cape=crimson far=skull,magenta size=1.08
Shamannewx             skin=skin3 hair=braid,black hat=antlers,bone paint=white torso=vest cloth=tan second=crimson far=totem,red collar=umber
Sorceressmn            woman race=lizard skin=violet crest=magenta torso=dress cloth=black second=pink far=staff,pink cape=magenta short
Stormmage              hair=long,navy beard=full hat=winged,sky torso=robe cloth=steel second=navy far=crystal,yellow
Thundermage            hair=spiky,yellow beard=full hat=hood,yellow torso=robe cloth=yellow second=navy far=crystal,yellow
Witchnew               woman hair=long,orange skin=goblin hat=wizard,purple torso=dress cloth=black second=purple far=crook,lime
Desoteric              race=shadow eyes=cyan hat=mitre,navy torso=robe cloth=navy second=cyan hovers far=book,cyan near=orb,cyan stance=cast
Dfireshaman3           race=goblin skin=orange hair=spiky,red torso=robe cloth=umber second=red far=totem,orange size=1.02
Dmystic                hair=bald beard=long,white skin=skin3 hat=band,violet torso=robe cloth=orange second=violet hovers far=orb,violet stance=cast
Dspiderdemon           beast=spider main=purple second=lime size=1.24
Dxfireshaman           troll hair=spiky,red skin=crimson far=totem,yellow second=amber shoulder=spike
# Dark mages
Ancientlich            skeleton eyes=amber beard=long,white hat=hood,umber hemmed torso=robe cloth=tan second=umber far=skull,amber
Lich                   skeleton eyes=cyan hat=hood,navy hemmed torso=robe cloth=navy second=black far=skull,cyan
Darksorcerer           skin=pale eyes=red hair=swept,black beard=moustache torso=robe cloth=black second=crimson cape=crimson far=crystal,red
Deathmaster            hat=skullhelm,bone eyes=lime torso=robe cloth=black second=lime near=scythe,lime
Elderlichlord          skeleton eyes=magenta beard=long,grey hat=crown torso=robe cloth=purple second=white collar=white far=sunstaff,magenta size=1.06
Eternallich            skeleton eyes=yellow hat=mitre,gold torso=robe cloth=white second=gold far=sunstaff,yellow
Ghostlich              skeleton skin=ice eyes=blue torso=ghost cloth=ice hat=hood,sky far=crystal,ice
Initiatelich           skeleton eyes=lime torso=robe cloth=forest second=umber far=book,lime stance=cast
Lichlord               skeleton eyes=red hat=horned,gold torso=robe cloth=crimson second=black shoulder=big,gold far=skull,red
Lichlordx              skeleton eyes=lime beard=full,dark hat=horned,dark torso=robe cloth=forest second=lime shoulder=spike,dark far=skull,lime
Skeletonadept          skeleton eyes=violet hat=wizard,violet torso=robe cloth=violet second=black far=wand,violet stance=cast
Warlockx               skin=pale hair=long,black beard=full horns=dark torso=robe cloth=forest second=black far=skull,lime
Dbloodmanipulator      vampire woman hair=long,crimson torso=dress cloth=crimson second=black near=orb,red far=orb,red stance=cast
Ddreadlich             skeleton eyes=red hat=bullhorns torso=robe cloth=black second=red shoulder=spike,crimson cape=black far=skull,red size=1.1
Ddreadlichs            skeleton eyes=cyan hat=bullhorns torso=robe cloth=blue second=ice shoulder=spike,steel wings=bat,navy far=crystal,cyan size=1.1
Dincubus               demon skin=magenta horns=black hair=long,black torso=vest cloth=black second=purple far=orb,magenta wings=bat,purple stance=cast
Dinitiate              skin=pale eyes=lime hair=bald paint=lime torso=robe cloth=dark second=lime near=sickle far=book,dark stance=cast
Dmara43                woman skin=pale eyes=violet horns=violet hair=hime,violet torso=dress cloth=black second=violet wings=bat,violet far=orb,violet stance=cast
Drichnew               skeleton eyes=gold hat=turban,gold torso=robe cloth=gold second=purple near=mace,gold far=orb,yellow stance=cast
Dundeadvampirelady     vampire woman hair=bun,white hat=circlet gem=red torso=dress cloth=black second=crimson wings=bat,crimson far=wand,red stance=cast
# Healers
White                  woman race=lizard skin=ice crest=red hat=mitre,white torso=dress cloth=white second=red far=sunstaff,red
Orcishshamantan        orc hair=bald hat=antlers,umber torso=robe cloth=tan second=umber far=totem,lime
Silvermage             hair=long,white beard=full hat=wizard,steel torso=robe cloth=steel second=white trim=blue far=staff,ice
Silvermagef            woman hair=long,steel hat=circlet gem=blue torso=dress cloth=steel second=white trim=blue far=staff,ice
Cleric                 hair=short,umber kind hat=mitre,blue torso=robe cloth=white second=blue near=mace far=book,blue stance=slash
Fairy                  fairy hair=twin,pink wings=fairy,pink cloth=pink second=white near=wand,pink
Priestoflight          hair=swept,yellow kind hat=circlet gem=yellow torso=robe cloth=cream second=yellow far=sunstaff,yellow
Prophetoflight         hair=bald kind beard=long,white hat=hood,yellow torso=robe cloth=yellow second=white far=sunstaff,white wings=feather,white
Highpriest             hair=short,grey beard=full hat=mitre,crimson torso=robe cloth=crimson second=white cape=white hemmed far=sunstaff,red
Witchdoctor            troll torso=bare hat=leaves,crimson hair=bald paint=white far=skull,orange second=orange size=1 wide=1.2 thick=1.2
Dhighlord              hat=knight,white plume=gold torso=plate metal=white trim=gold wings=feather,cream far=sunstaff,yellow cape=gold
Dincarnation           skin=ice eyes=sky hair=spiky,white wings=feather,white torso=robe cloth=white second=sky hovers far=orb,yellow stance=cast
Dlilith                demon woman skin=pale horns=crimson eyes=crimson hair=long,crimson torso=dress cloth=crimson second=black wings=bat,crimson far=staff,red
# Supporters
Oracle                 woman hair=hime,umber skin=skin3 hat=headscarf,violet torso=dress cloth=orange second=violet far=orb,orange stance=cast
Soothsayer             hair=long,grey beard=long hat=hood,teal torso=robe cloth=teal second=tan far=crook,cyan
Woseshaman             beast=tree main=tan second=teal blooming flower=yellow eyes=lime
Druidnew               hair=long,orange beard=full hat=antlers,umber torso=robe cloth=green second=brown far=crook,lime
Eldershaman            orc hair=long,white beard=long torso=robe cloth=teal second=bone far=totem,cyan collar=bone
Shamannew              skin=skin3 hair=mohawk,black paint=yellow torso=bare second=yellow far=totem,yellow collar=tan
Treewalker             elf hair=long,lime hat=leaves,orange torso=rags cloth=brown second=green far=crook,orange
Xshamann               race=lizard skin=lime crest=orange hat=leaves,red torso=robe cloth=orange second=lime far=totem,red
Ddruid                 elf woman hair=braid,white hat=antlers,white torso=dress cloth=lime second=white far=crook,cyan
Dshaman2               minotaur skin=umber near=- far=totem,red second=crimson collar=bone paint=white
Dummy                  beast=dummy
Kensai                 hat=skullhelm,crimson eyes=yellow torso=plate metal=crimson trim=gold shoulder=big cape=black hemmed near=katana far=katana size=1.9
""";
}
