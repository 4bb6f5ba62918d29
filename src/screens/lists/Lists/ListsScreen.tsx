/*
 * Shows the signed-in reader's lists, with the starter packs as a part of the header above them.
 * The screen owns the starter-pack query and passes it down, so one result decides whether that
 * section shows, fills it, and is fetched anew when the lists are refreshed. The buttons on top
 * make a list or open the wizard for a starter pack.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {useReading} from '@/components/kit/reading'
import {SectionTitle} from '@/components/kit/SectionTitle'
import * as Layout from '@/components/Layout'
import {CURATE_LIST} from '@/components/lists/ListCard'
import {MyLists} from '@/components/lists/MyLists'
import {atoms as a} from '@/components/theme'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useActorStarterPacksQuery} from '@/state/starter-packs/queries/actor-starter-packs'
import {MyStarterPacks} from './MyStarterPacks'
import {NewListButton} from './NewListButton'

/** Whom the reader has gathered: starter packs for others, and lists to read. */
export function ListsScreen() {
  const {t} = useLingui()
  const {row} = useReading()
  const navigation = useNavigationDeduped()
  const packs = useActorStarterPacksQuery(useSession().currentAccount?.did)
  // True until the first data arrive, so that the section has room for its skeleton or an error.
  // After that, one pack on any loaded page is enough: pages with 0 and 2 packs keep the section,
  // a single empty page takes it away, and the heading over the lists goes with it.
  const hasPacks = !packs.data || packs.data.pages.some(({starterPacks}) => starterPacks.length)
  return (
    <Layout.Screen testID="listsScreen">
      <Layout.ViewHeader title={t`Your lists`} />
      <MyLists
        filter="curate"
        emptyMessage={t`You have no lists yet. Gather people in one, and read what they write on Home.`}
        onRefresh={packs.refetch}
        header={
          <>
            <View style={[row, a.flex_wrap, a.gap_sm, a.px_lg, a.pb_lg]}>
              <NewListButton purpose={CURATE_LIST} />
              <Button
                testID="newStarterPackBtn"
                label={t`New starter pack`}
                size="small"
                color="secondary"
                onPress={() => navigation.push('StarterPackWizard')}
              >
                <ButtonIcon icon={Plus} position="left" />
                <ButtonText>{t`New starter pack`}</ButtonText>
              </Button>
            </View>
            {hasPacks && (
              <>
                <Head text={t`Starter packs`} />
                <MyStarterPacks query={packs} />
                <View style={a.pt_xl}>
                  <Head text={t`Lists`} />
                </View>
              </>
            )}
          </>
        }
      />
    </Layout.Screen>
  )
}

/**
 * Takes the same side padding as the row of buttons.
 */
const Head = ({text}: {text: string}) => (
  <SectionTitle style={[a.px_lg, a.pb_sm]}>{text}</SectionTitle>
)
