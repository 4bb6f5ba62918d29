/*
 * Offers a row of buttons that open the app's overlay panels, and below it a sheet body filled
 * with sample tiles, chips and rows. The openers are plain functions from the state modules, so a
 * press here needs no navigation or props. Some of them need real data: the signed-in account,
 * another profile, the first project and the first kept conversation come from queries, and their
 * openers cope with data that has not arrived. The tiles show fixed sample values and share one
 * handler that does nothing.
 */
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {PersonPlus_Stroke2_Corner2_Rounded as PersonPlus} from '@/components/icons/PersonPlus'
import {Faces, Stack} from '@/components/people/stacks'
import {ItemRow, SheetBody, SheetChips, SheetGroup, SheetPill} from '@/components/sheet-tiles/rows'
import {SheetTiles, Tile, TileLabel} from '@/components/sheet-tiles/Tile'
import {ActionTile, StatusTile} from '@/components/sheet-tiles/tiles'
import {atoms as a} from '@/components/theme'
import {useVornHistory} from '@/state/assistant/conversations/history'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {openSpineInbox} from '@/state/messages/inbox-island/inbox'
import {openSpineNeeds} from '@/state/notifications/needs-you/open'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {openRidePage} from '@/state/rides/open'
import {useSession} from '@/state/session'
import {resetHubPages} from '@/state/shell/hub/entries'
import {openIslandSignIn, openProfileIsland} from '@/state/shell/islands/requests'
import {openPlusSheet, openProjectSheet} from '@/state/shell/plus-sheet/plus-store'
import {Line, useSay} from './pieces'

const nothing = () => {}

/** The panels that live over every screen, and a page of tiles. */
export function Panels() {
  const say = useSay()
  const did = useSession().currentAccount?.did ?? ''
  // Undefined until the query answers. The button for somebody else's profile then opens the own
  // one, and the tiles below draw their faces and pictures without it.
  const {data: other} = useProfileQuery({did: 'youssef.mirvak.test'})
  // Undefined while the query loads and also when there are no projects, so both openers that use
  // it check first.
  const project = useProjectsQuery().data?.[0]
  // Same rule as for the project: with no kept conversation, the press of its button does nothing.
  const kept = useVornHistory().data?.[0]
  // Pairs of a label and what its button does. The label is also the React key, so no two may be
  // equal in either language. The closures are made anew in each render, which is how they come to
  // see the data once a query has answered.
  const panels: [string, () => void][] = [
    [say('Your profile', 'ملفك'), () => openProfileIsland({did, show: 'share'})],
    [
      say('Somebody’s profile', 'ملف شخص آخر'),
      () => openProfileIsland({did: other?.did ?? did, show: 'share'}),
    ],
    [say('Who came by', 'من زارك'), () => openProfileIsland({did, show: 'views'})],
    [say('Sign in again', 'سجّل الدخول مجددًا'), () => openIslandSignIn({did})],
    [
      say('A kept conversation', 'محادثة محفوظة'),
      () => kept && openSpineInbox({openChat: {id: kept.id, title: kept.title}}),
    ],
    [say('A question at once', 'سؤال فوري'), () => openSpineInbox({ask: {text: 'tea bowl'}})],
    [say('Opening hours', 'أوقات العمل'), () => openSpineInbox({page: 'hours'})],
    [say('A ride', 'رحلة'), () => openRidePage()],
    [say('Sales', 'المبيعات'), () => openSpineInbox({page: 'orders'})],
    [say('The catalogue', 'المعروضات'), () => openSpineInbox({page: 'products'})],
    [say('The accounts', 'الحسابات'), () => openSpineInbox({accounts: true})],
    [say('What waits', 'ما ينتظرك'), openSpineNeeds],
    [say('Plus sheet', 'لوحة أعمالك'), () => openPlusSheet()],
    [say('A project', 'مشروع'), () => project && openProjectSheet(project.id, project.title)],
    [
      say('A project, in the inbox', 'مشروع داخل الصندوق'),
      () => {
        // Leaves before the hub is touched, so a press without a project keeps whatever pages are
        // there.
        if (!project) return
        const {id, title} = project
        // The page has to be put in place first: openSpineInbox is called without arguments here,
        // so nothing else says which project to show.
        resetHubPages({name: 'sheet', route: {name: 'project', id, title}, title})
        openSpineInbox()
      },
    ],
  ]
  // The samples cover the optional sides of the tiles. Faces gets a list of three in which null
  // stands for a missing picture, the first included until the profile is there. Stack gets two
  // pictures only when the profile has both an avatar and a banner, and otherwise an empty list.
  // One chip has a count of 0, and the second row has no picture.
  return (
    <View style={a.gap_lg}>
      <Line>
        {panels.map(([label, open]) => (
          <Button key={label} label={label} size="small" color="secondary" onPress={open}>
            <ButtonText>{label}</ButtonText>
          </Button>
        ))}
      </Line>
      <SheetBody>
        <SheetTiles>
          <StatusTile
            span={2}
            label={say('Orders', 'الطلبات')}
            state={say('3 to pack', '٣ بانتظار التغليف')}
            tone="warning"
            alert
            onPress={nothing}
          />
          <ActionTile
            span={2}
            label={say('Hours', 'المواعيد')}
            text={say('Closed tomorrow', 'مغلق غدًا')}
            action={say('Open up', 'افتح')}
            onPress={nothing}
          />
          <Tile span={2} label={say('Team', 'الفريق')} onPress={nothing}>
            <TileLabel label={say('Team', 'الفريق')} />
            <Faces faces={[other?.avatar ?? null, null, null]} />
          </Tile>
          <Tile span={2} label={say('Menu', 'القائمة')} onPress={nothing}>
            <TileLabel label={say('Menu', 'القائمة')} />
            <Stack pictures={other?.avatar && other.banner ? [other.avatar, other.banner] : []} />
          </Tile>
        </SheetTiles>
        <SheetPill
          icon={PersonPlus}
          label={say('Invite your team', 'ادعُ فريقك')}
          onPress={nothing}
        />
        <SheetChips
          chips={[
            {key: 'new', label: say('New', 'جديدة'), count: 3, onPress: nothing},
            {key: 'paid', label: say('Paid', 'مدفوعة'), count: 12, onPress: nothing},
            {key: 'done', label: say('Done', 'منجزة'), count: 0, onPress: nothing},
          ]}
        />
        <SheetGroup title={say('On sale', 'للبيع')}>
          <ItemRow
            picture={other?.banner}
            label={say('Hand-thrown tea bowl', 'وعاء شاي مصنوع يدويًا')}
            price="240 MAD"
            tone="positive"
            onPress={nothing}
          />
          <ItemRow
            label={say('Olive spoon', 'ملعقة من خشب الزيتون')}
            price="60 MAD"
            tone="muted"
            onPress={nothing}
          />
        </SheetGroup>
      </SheetBody>
    </View>
  )
}
