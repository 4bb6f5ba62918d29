import {FlashList} from '@shopify/flash-list'
import {createRoot} from 'react-dom/client'
import {Text} from 'react-native'

const WORDS =
  'harbour bread morning market tea boats courtyard orange lamp street music rain'.split(' ')

const rows = Array.from({length: 12_000}, (_, row) =>
  Array.from({length: 8 + ((row * 7) % 25)}, (_, word) => WORDS[(row * 5 + word * 3) % 12]).join(
    ' ',
  ),
)

/** What a list costs by itself: the same list under the app's feed, with one text a row. */
function PlainRows() {
  return (
    <FlashList
      data={rows}
      renderItem={({item}) => (
        <Text style={{fontSize: 15, lineHeight: 21, paddingHorizontal: 16, paddingVertical: 12}}>
          {item}
        </Text>
      )}
    />
  )
}

createRoot(document.getElementById('root') as HTMLElement).render(<PlainRows />)
