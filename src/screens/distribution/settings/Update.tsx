import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {Loader} from '@/components/Loader/Loader'
import {atoms as a} from '@/components/theme'
import {textOf} from '@/lib/errors/texts'
import {updateService} from '@/platform/updates'
import {Notice} from '@/screens/distribution/kit/Notice'
import {tellBuild} from '@/state/shell/updates/update'

/** Looks for a newer app, and starts it. */
export function Update() {
  const {t} = useLingui()
  const {isBusy, once} = useOnce()
  const [status, setStatus] = useState<string>()
  const checkForUpdate = async () => {
    setStatus(undefined)
    try {
      await tellBuild()
      if (!(await updateService.isAvailable())) return setStatus(t`The app is up to date.`)
      setStatus(t`There is a newer version. It is being downloaded.`)
      await updateService.download()
      await updateService.reload()
    } catch (error) {
      setStatus(textOf(error, t`It could not be checked.`))
    }
  }
  const label = t`Look for an update`
  return (
    <View style={a.gap_sm}>
      <Button
        label={label}
        size="large"
        color="secondary"
        disabled={isBusy}
        onPress={() => once(checkForUpdate)}
      >
        <ButtonText>{label}</ButtonText>
        {isBusy && <ButtonIcon icon={Loader} />}
      </Button>
      {!!status && <Notice message={status} />}
    </View>
  )
}
