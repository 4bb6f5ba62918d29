import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import {AvatarPlaceholder, DescriptionPlaceholder, NameAndHandlePlaceholder} from './placeholders'

const ROWS = 10

/** A screenful of people who are still on their way, each as tall as they will be. */
export const PeopleLoading = ({rows = ROWS}: {rows?: number}) =>
  Array.from({length: rows}, (_, index) => <PersonPlaceholder key={index} />)

function PersonPlaceholder() {
  const reading = useReading()
  return (
    <View style={[reading.row, a.gap_sm, a.px_lg, a.py_md]}>
      <AvatarPlaceholder />
      <View style={[a.flex_1, a.gap_sm, {paddingTop: 4}]}>
        <View style={reading.row}>
          <NameAndHandlePlaceholder />
        </View>
        <DescriptionPlaceholder numberOfLines={2} />
      </View>
    </View>
  )
}
