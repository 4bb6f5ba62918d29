/*
 * Offers the two views as chips and reports the chosen one by its index.
 */
import {useLingui} from '@lingui/react/macro'
import {ChoiceChips} from '@/components/controls/ChoiceChips'
import {atoms as a} from '@/components/theme'

interface Props {
  activeIndex: number
  onSelect: (index: number) => void
}

/** Which of the notifications the list shows. */
export function NotificationsHead({activeIndex, onSelect}: Props) {
  const {t} = useLingui()
  // The chips work with string keys, so Mentions travels as '1' and becomes the number 1 again in
  // onChoose. The order here fixes what each index means to the caller.
  const views = [t`All`, t`Mentions`].map((name, index) => ({key: String(index), name}))
  return (
    <ChoiceChips
      size="medium"
      testID="notificationsPill"
      choices={views}
      chosen={String(activeIndex)}
      hint={label => t`Shows these notifications: ${label}`}
      onChoose={key => onSelect(Number(key))}
      style={a.py_sm}
    />
  )
}
