/*
 * Shows the name of the open page as a button, which opens a sheet with the pages to choose from.
 * The open page comes from the parent and is not kept here, so the name changes only once the
 * parent has taken up the choice. Pressing the page that is open already just closes the sheet.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import * as Dialog from '@/components/Dialog'
import {ArrowDownIcon} from '@/components/icons/ArrowDownIcon'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {useReading} from '@/components/kit/reading'
import {Row} from '@/components/studio-kit/Row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {PAGE_KEYS, pageLabel} from '@/lib/web-store/pages'

interface Props {
  /** The page that is open. */
  page: string
  /** Runs once the list is gone, and for another page alone. */
  onChoose: (page: string) => void
}

/** Says which page is open, and leads to the others. */
export function PagePicker({page, onChoose}: Props) {
  // Page names are messages chosen by key at run time, so they go through i18n; the t macro needs
  // its text written in place.
  const {t, i18n} = useLingui()
  const {atoms, palette} = useTheme()
  const {row, selfStart} = useReading()
  const control = Dialog.useDialogControl()
  // Has to cope with a key outside PAGE_KEYS, as the open page is joined to the list. The Set
  // keeps a known page from being listed twice and puts an unknown one last: home and about with
  // sale open give home, about, sale.
  const labelOf = (key: string) => pageLabel(key, words => i18n._(words))
  const title = t`Pages of your web store`
  // A variable of its own, also because Lingui names a placeholder after it: translators see
  // {current} in the message for the open row instead of a number.
  const current = labelOf(page)
  return (
    <>
      <Pressable
        testID="pagePicker"
        role="button"
        accessibilityLabel={current}
        accessibilityHint={t`Shows the other pages`}
        onPress={control.open}
        style={({pressed}) => [
          row,
          selfStart,
          a.align_center,
          a.gap_sm,
          {minHeight: 44},
          pressed && {opacity: 0.6},
        ]}
      >
        <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold]}>
          {current}
        </Text>
        <ArrowDownIcon size={18} fill={atoms.text_contrast_medium.color} />
      </Pressable>
      <Dialog.Outer control={control} testID="pagesSheet">
        <Dialog.Handle />
        <Dialog.ScrollableInner label={title}>
          <Text accessibilityRole="header" style={[a.text_xl, a.font_bold, a.pb_sm]}>
            {title}
          </Text>
          <View>
            {[...new Set<string>([...PAGE_KEYS, page])].map(key => (
              <Row
                key={key}
                testID={`page-${key}`}
                title={labelOf(key)}
                accessibilityLabel={key === page ? t`${current}, open now` : undefined}
                trailing={key === page && <Check size="md" fill={palette.primary_600} />}
                onPress={() => control.close(key === page ? undefined : () => onChoose(key))}
              />
            ))}
          </View>
        </Dialog.ScrollableInner>
      </Dialog.Outer>
    </>
  )
}
