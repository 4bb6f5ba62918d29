import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {BowlIcon} from '@/components/icons/BowlIcon'
import {Compass_Stroke2_Corner0_Rounded as Compass} from '@/components/icons/Compass'
import {HomeRIcon} from '@/components/icons/HomeRIcon'
import {ServicesIcon} from '@/components/icons/ServicesIcon'
import {StorefrontIcon} from '@/components/icons/StorefrontIcon'
import {SheetGroup, SheetHead, SheetRow, SheetScroll} from '@/components/MirvakSheet'
import type {BusinessKind} from '@/state/business/business-intent/guess'
import {startBusiness} from '@/state/business/pill/start'
import type {PlusRoute} from '@/state/shell/plus-sheet/plus-store'
import {Opening} from './texts'

/** The ways to earn something with the app. */
export function EarnPage({push}: {push: (route: PlusRoute) => void}) {
  const {t} = useLingui()
  const kinds = [
    ['shop', StorefrontIcon, t`Sell things`, t`A shop, a workshop, a studio`],
    ['services', ServicesIcon, t`Offer services`, t`Lessons, repairs, care`],
    ['food', BowlIcon, t`Cook for others`, t`A restaurant, a café, a kitchen`],
    ['stay', HomeRIcon, t`Host guests`, t`A riad, a hotel, a room`],
  ] as const satisfies [BusinessKind, unknown, string, string][]
  return (
    <SheetScroll>
      <SheetHead title={t`Earn`} />
      <View style={{paddingTop: 4, gap: 16}}>
        <Opening title={t`What do you do well?`} lead={t`Somebody nearby is looking for it.`} />
        <SheetGroup>
          {kinds.map(([kind, icon, label, note]) => (
            <SheetRow
              key={kind}
              icon={icon}
              label={label}
              note={note}
              onPress={() => startBusiness('earn', kind)}
            />
          ))}
          <SheetRow
            icon={Compass}
            label={t`Show people around`}
            note={t`As a guide in your town`}
            onPress={() => push({name: 'guide'})}
          />
        </SheetGroup>
      </View>
    </SheetScroll>
  )
}
