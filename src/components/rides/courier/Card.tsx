import {type ReactNode, useContext} from 'react'
import {View} from 'react-native'
import {InSurface} from '@/components/Button/context'
import {RADIUS} from '@/components/kit/tokens'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {atoms as a, transparentifyColor} from '@/components/theme'

/** One errand, asked for or under way. */
export function Card({testID, children}: {testID: string; children: ReactNode}) {
  const {fill} = useSheetTones()
  // Fields on it are to be seen in a dark island, too, which is as light as a card elsewhere.
  const ground = useContext(InSurface) ? transparentifyColor(fill, 0.5) : fill
  return (
    <View
      testID={testID}
      style={[
        a.p_lg,
        a.gap_lg,
        a.curve_continuous,
        {borderRadius: RADIUS.surface, backgroundColor: ground},
      ]}
    >
      <InSurface.Provider value={true}>{children}</InSurface.Provider>
    </View>
  )
}
