import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {GlassCircle} from '@/components/glass/buttons'
import {IslandGlass} from '@/components/glass/surfaces'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Search} from '@/components/icons/MagnifyingGlass'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useIslandPress} from '@/components/island/press'
import {useRow} from '@/components/kit/row'
import {SPINE} from '@/components/spine/geometry'
import {AskMirvakStill} from '@/components/star/drawing'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {PlusCount} from '@/shell/bottom-bar/plus/PlusCount'
import {openSpineAsk, useSpineAsk} from '@/state/assistant/island'
import {inboxIsland, useInboxIsland} from '@/state/messages/inbox-island/view-state'
import {openPlusSheet} from '@/state/shell/plus-sheet/plus-store'

export const INBOX_BAR_H = 66

/** The bar at the foot of the whole island. */
export function InboxWholeBar({onClose, onSearch}: {onClose: () => void; onSearch: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const press = useIslandPress()
  const {searching} = useInboxIsland()
  const {open: isAsking} = useSpineAsk()
  return (
    <View style={[styles.frame, row]}>
      <View style={a.flex_1}>
        <IslandGlass height={SPINE.PILL_H} lift="soft">
          <View style={[styles.capsule, row]}>
            <Seat
              label={t({message: 'Ask', context: 'Seat of the bar'})}
              hint={t`Opens the assistant`}
              selected={isAsking}
              onPress={() => openSpineAsk(null, {vorn: true})}
            >
              <View style={styles.logo}>
                <AskMirvakStill size={26} />
              </View>
            </Seat>
            <Seat
              label={t`Search`}
              hint={t`Searches what is here`}
              selected={searching}
              onPress={onSearch}
            >
              <Search size="md" style={atoms.text} />
            </Seat>
            <Seat
              label={t`Your business`}
              hint={t`Opens your projects`}
              onPress={() => openPlusSheet()}
            >
              <Plus size="md" style={atoms.text} />
              <PlusCount />
            </Seat>
          </View>
        </IslandGlass>
      </View>
      {searching ? (
        <Pressable
          accessibilityRole="button"
          {...press(inboxIsland.endSearch)}
          style={({pressed}) => [styles.cancel, pressed && {opacity: 0.6}]}
        >
          <Text style={[a.text_md, a.font_semi_bold]}>{t`Cancel`}</Text>
        </Pressable>
      ) : (
        <GlassCircle
          size={SPINE.PILL_H}
          label={t`Close`}
          hint={t`Goes back to where you were`}
          onPress={onClose}
        >
          <Cross size="md" style={atoms.text} />
        </GlassCircle>
      )}
    </View>
  )
}

interface SeatProps {
  label: string
  hint: string
  selected?: boolean
  disabled?: boolean
  onPress: () => void
  children: ReactNode
}

function Seat({label, hint, selected = false, disabled = false, onPress, children}: SeatProps) {
  const press = useIslandPress()
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      aria-selected={selected}
      disabled={disabled}
      {...press(onPress)}
      style={({pressed}) => [styles.seat, pressed && {opacity: 0.6}]}
    >
      {children}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  frame: {
    height: INBOX_BAR_H,
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    paddingTop: 10,
  },
  capsule: {
    height: SPINE.PILL_H,
    paddingHorizontal: 6,
    gap: 4,
    alignItems: 'center',
    justifyContent: 'space-around',
  },
  seat: {width: 56, height: 44, alignItems: 'center', justifyContent: 'center'},
  logo: {width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center'},
  cancel: {height: 44, paddingHorizontal: 12, alignItems: 'center', justifyContent: 'center'},
})
