import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {LiveIndicator} from '@/components/live/live-status/LiveIndicator'
import {useOpenLive} from '@/components/live/useOpenLive'
import {STATUS_FILL} from '@/components/theme'
import type {LiveStreamRecord} from '@/lib/live/api/streaming/streams'
import {StoryFace} from './StoryFace'
import {TrayItem} from './TrayRow'
import {useTrayStyles} from './tray-styles'

/** Somebody who is live now: a tap is in their room. */
export function LiveItem({stream}: {stream: LiveStreamRecord}) {
  const {t} = useLingui()
  const {m} = useTrayStyles()
  const open = useOpenLive()
  const {broadcasterDid, broadcasterName, broadcasterHandle = '', broadcasterAvatar} = stream
  const name = broadcasterName || broadcasterHandle.split('.')[0] || ''
  return (
    <TrayItem label={name} name={t`${name} is live`} onPress={() => open(stream)}>
      <StoryFace plain did={broadcasterDid} avatar={broadcasterAvatar} ring={m.ring}>
        <View style={[StyleSheet.absoluteFill, styles.ring, {borderRadius: m.ring / 2}]} />
        <LiveIndicator />
      </StoryFace>
    </TrayItem>
  )
}

const styles = StyleSheet.create({
  ring: {borderWidth: 2, borderColor: STATUS_FILL.danger, pointerEvents: 'none'},
})
