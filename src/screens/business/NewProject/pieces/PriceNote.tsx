import {View} from 'react-native'
import {SheetNoteText} from '@/components/MirvakSheet'

/** What is still missing in the prices. It is read out when it changes. */
export const PriceNote = ({words}: {words: string}) => (
  <View accessibilityLiveRegion="polite">
    <SheetNoteText>{words}</SheetNoteText>
  </View>
)
