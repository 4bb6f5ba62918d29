import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {ReadOnlyProvider} from '@/components/bookings/hours/read-only'
import {StoreTimeOffEditor, useStoreClosures} from '@/components/bookings/hours/time-off-editors'
import {HubPageFrame} from '@/components/hub/HubPageFrame'
import {useRow} from '@/components/kit/row'
import {SectionTitle} from '@/components/kit/SectionTitle'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {daysOff} from '@/lib/bookings/time-off'
import {useWorkplaces} from '@/state/bookings/hours/workplaces'
import {useTeamZone} from '@/state/bookings/queries/services/place-zone'
import {INBOX} from '@/state/messages/inbox-island/inbox'
import {useSession} from '@/state/session'
import {useHubPage} from '@/state/shell/hub/page'
import {openFromIsland} from '@/state/shell/islands/open-from-island'
import {ForAllBusinesses} from '../ForAllBusinesses'
import {KitchenGoesOn} from '../KitchenGoesOn'
import {ClosureCard} from './ClosureCard'
import {StoreChoice} from './StoreChoice'
import {Week} from './Week'

/** The hours of one's store, and of those where one works, as a page of the hub. */
export function HoursPage({footSpace = 0}: {footSpace?: number}) {
  const {t} = useLingui()
  const {depth} = useHubPage()
  const {currentAccount} = useSession()
  const own = currentAccount?.did ?? ''
  const others = new Set(useWorkplaces().map(({storeDid}) => storeDid))
  const [chosen, setChosen] = useState(own)
  const store = others.has(chosen) ? chosen : own
  const isOwn = store === own
  const row = useRow()
  return (
    <HubPageFrame title={t`Hours`} depth={depth} footSpace={footSpace}>
      <View style={[a.px_xl, a.gap_2xl]}>
        {others.size > 0 && (
          <View role="radiogroup" style={[row, a.flex_wrap, a.gap_lg]}>
            {[own, ...others].map(did => (
              <StoreChoice
                key={did}
                did={did}
                own={did === own}
                on={did === store}
                onPress={() => setChosen(did)}
              />
            ))}
          </View>
        )}
        {isOwn && <ForAllBusinesses />}
        <Week key={store} storeDid={store} canEdit={isOwn} />
        <View style={a.gap_md}>
          <SectionTitle>{t`Days off`}</SectionTitle>
          <ReadOnlyProvider value={!isOwn}>
            <StoreTimeOffEditor sellerDid={store} onlyList />
          </ReadOnlyProvider>
          {isOwn && <Closure />}
          {isOwn && <KitchenGoesOn onPress={() => openFromIsland(INBOX, 'KitchenOrders')} />}
        </View>
      </View>
    </HubPageFrame>
  )
}

/** Starts anew once the days are closed. */
function Closure() {
  const {t} = useLingui()
  const {onAdd} = useStoreClosures()
  const timeZone = useTeamZone()
  const {isBusy, once} = useOnce()
  const [saved, setSaved] = useState(0)
  const onSaved = () => {
    setSaved(saved + 1)
    Toast.show(t`Your shop is closed then.`, {type: 'success'})
  }
  return (
    <ClosureCard
      key={saved}
      saving={isBusy}
      onSave={(from, to, reason) => {
        const input = daysOff(from, to, reason, timeZone)
        if (input) once(() => onAdd(input, onSaved))
      }}
    />
  )
}
