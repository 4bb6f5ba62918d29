import {useLingui} from '@lingui/react/macro'
import * as Toast from '@/components/Toast'

/** Says that a post is out before what it sells, and goes on with that. */
export const tellUnfinished = (goOn: () => void) =>
  Toast.show(<Unfinished goOn={goOn} />, {type: 'warning', duration: 15_000})

function Unfinished({goOn}: {goOn: () => void}) {
  const {t} = useLingui()
  return (
    <Toast.Outer>
      <Toast.Icon />
      <Toast.Text>{t`Your post is out. What it sells is not on sale yet.`}</Toast.Text>
      <Toast.Action label={t`Put it on sale`} onPress={goOn}>
        {t`Continue`}
      </Toast.Action>
    </Toast.Outer>
  )
}
