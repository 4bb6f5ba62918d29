import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import * as Dialog from '@/components/Dialog'
import {atoms as a} from '@/components/theme'
import {navigate} from '@/state/shell/navigation/ref'
import type {RouteName} from '@/state/shell/routes/table'
import type {FocusedKey} from '@/state/studio/queries/focused/titles'
import {Finder} from './Finder'

interface Props {
  control: Dialog.DialogControl
  query?: string
  onFocused?: (key: FocusedKey) => void
  /** Opens a page where it belongs. Without it, the page opens by itself. */
  onScreen?: (route: RouteName) => void
}

/** The studio's pages and views, to be found by name. */
export function SpotlightSearch({control, query, onFocused, onScreen}: Props) {
  const {t} = useLingui()
  // What is found opens once the sheet is gone.
  const later =
    <Found,>(open: (found: Found) => void) =>
    (found: Found) =>
      control.close(() => open(found))
  return (
    <Dialog.Outer control={control} testID="spotlight">
      <Dialog.Handle />
      <Dialog.ScrollableInner label={t`Search the studio`}>
        <Finder
          query={query}
          onFocused={onFocused && later(onFocused)}
          onScreen={later(onScreen ?? (route => navigate(route as 'Sales')))}
        >
          {(results, field) => (
            <View style={a.gap_lg}>
              {field}
              {results}
            </View>
          )}
        </Finder>
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
}
