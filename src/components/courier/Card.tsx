import type {ReactNode} from 'react'
import {View} from 'react-native'
import {InSurface} from '@/components/Button/context'
import {RADIUS} from '@/components/kit/tokens'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {atoms as a} from '@/components/theme'

/** One errand, asked for or under way. */
export function Card({testID, children}: {testID: string; children: ReactNode}) {
  const {fill} = useSheetTones()
  return (
    <View
      testID={testID}
      style={[
        a.p_lg,
        a.gap_lg,
        a.curve_continuous,
        {borderRadius: RADIUS.surface, backgroundColor: fill},
      ]}
    >
      <InSurface.Provider value={true}>{children}</InSurface.Provider>
    </View>
  )
}
