import {Trans, useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useOpenLive} from '@/components/live/useOpenLive'
import {Text} from '@/components/Text/Text'
import {atoms as a, STATUS_FILL, useTheme} from '@/components/theme'
import type {LiveStreamRecord} from '@/lib/api/mirvak/streaming/streams'
import {StoryFace} from './StoryFace'
import {TrayItem} from './TrayRow'
import {useTrayStyles} from './tray-styles'

/** Somebody who is live now: a tap is in their room. */
export function LiveItem({stream}: {stream: LiveStreamRecord}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {m} = useTrayStyles()
  const open = useOpenLive()
  const {broadcasterDid, broadcasterName, broadcasterHandle = '', broadcasterAvatar} = stream
  const name = broadcasterName || broadcasterHandle.split('.')[0] || ''
  return (
    <TrayItem label={name} name={t`${name} is live`} onPress={() => open(stream)}>
      <StoryFace plain did={broadcasterDid} avatar={broadcasterAvatar} ring={m.ring}>
        <View style={[StyleSheet.absoluteFill, styles.ring, {borderRadius: m.ring / 2}]} />
        <View style={[a.absolute, a.align_center, styles.seat]}>
          <View style={[styles.badge, {borderColor: atoms.bg.backgroundColor}]}>
            <Text allowFontScaling={false} style={styles.text}>
              <Trans comment="On the picture of somebody who is live now">LIVE</Trans>
            </Text>
          </View>
        </View>
      </StoryFace>
    </TrayItem>
  )
}

const styles = StyleSheet.create({
  ring: {borderWidth: 2, borderColor: STATUS_FILL.danger, pointerEvents: 'none'},
  seat: {left: 0, right: 0, bottom: -4},
  badge: {
    ...{borderRadius: 6, borderWidth: 1.5, paddingHorizontal: 4},
    backgroundColor: STATUS_FILL.danger,
  },
  text: {color: '#FFFFFF', fontSize: 9, lineHeight: 12, fontWeight: '700'},
})
