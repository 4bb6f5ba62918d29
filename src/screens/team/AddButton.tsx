import {useLingui} from '@lingui/react/macro'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

export function AddButton() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  return (
    <Button
      testID="teamAdd"
      label={t`Add to the team`}
      size="small"
      shape="round"
      color="secondary"
      variant="ghost"
      onPress={() => navigation.push('AddTeamMember')}
    >
      <ButtonIcon icon={Plus} size="lg" />
    </Button>
  )
}
