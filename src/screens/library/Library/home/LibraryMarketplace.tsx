import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import * as Layout from '@/components/Layout'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {useDebouncedValue} from '@/lib/async/slow-values'
import {SPACE} from '@/lib/library/look'
import {Found} from './Found'
import {LibraryHead} from './LibraryHead'
import {Shelves} from './Shelves'

/** The library: what one reads, what is worth it today, and everything there is. */
export function LibraryMarketplace() {
  const {t} = useLingui()
  const [typed, setTyped] = useState('')
  const settled = useDebouncedValue(typed.trim(), 250)
  // An emptied field shows the shelves at once.
  const wanted = typed.trim() && settled
  return (
    <Layout.Screen testID="library">
      <LibraryHead />
      <View style={{paddingHorizontal: SPACE.lg, paddingVertical: SPACE.sm}}>
        <SearchInput
          testID="librarySearch"
          label={t`Search the library`}
          placeholder={t`Search the library`}
          value={typed}
          onChangeText={setTyped}
        />
      </View>
      {wanted ? <Found query={wanted} /> : <Shelves />}
    </Layout.Screen>
  )
}
