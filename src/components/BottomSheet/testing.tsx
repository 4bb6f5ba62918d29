import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import type {ReactNode} from 'react'
import {SafeAreaProvider} from '@/platform/safe-area'
import {BottomSheetOutlet, BottomSheetProvider} from './BottomSheet'

/** What views that open a sheet stand in, in the tests: texts, the phone's edges, and a place for sheets. */
export const SheetStage = ({children}: {children: ReactNode}) => (
  <I18nProvider i18n={i18n}>
    <SafeAreaProvider>
      <BottomSheetProvider>
        {children}
        <BottomSheetOutlet />
      </BottomSheetProvider>
    </SafeAreaProvider>
  </I18nProvider>
)
