import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Pill} from '@/components/studio-kit/pills'
import {atoms as a, useTheme} from '@/components/theme'
import {ExchangeBlockRenderer, useZoomState} from '@/screens/studio/StudioWorkspace/exchange'
import {FOCUSED_VIEW_CONFIGS, FocusedViewRenderer} from '@/screens/studio/StudioWorkspace/focused'

const BLOCKS = ['customers', 'discounts', 'inventory', 'orders', 'products', 'revenue']

export function Focused() {
  const {row, rtl} = useReading()
  const {border_contrast_low} = useTheme().atoms
  const {activeZoom, zoomIn, zoomOut} = useZoomState()
  const [block, setBlock] = useState(BLOCKS[0])
  return (
    <View style={a.gap_lg}>
      <View style={[row, a.flex_wrap, a.gap_sm]}>
        {BLOCKS.map(one => (
          <Pill key={one} label={one} selected={one === block} onPress={() => setBlock(one)} />
        ))}
      </View>
      <ExchangeBlockRenderer card={{type: 'exchange', block}} onZoomIn={zoomIn} isRTL={rtl} />
      <View testID="focusedKeys" style={[row, a.flex_wrap, a.gap_sm]}>
        {[...Object.keys(FOCUSED_VIEW_CONFIGS), 'unknown'].map(key => (
          <Pill key={key} label={key} selected={key === activeZoom} onPress={() => zoomIn(key)} />
        ))}
      </View>
      {activeZoom && (
        <View style={[a.border, a.overflow_hidden, border_contrast_low, styles.frame]}>
          <FocusedViewRenderer configKey={activeZoom} onCollapse={zoomOut} />
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({frame: {height: 640, marginHorizontal: -16}})
