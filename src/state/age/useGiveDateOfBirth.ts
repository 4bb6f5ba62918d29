import {useMutation} from '@tanstack/react-query'
import {useBirthdateMutation} from '@/state/age/birth-date'
import {useAgent} from '@/state/session'
import {useRegisterMirvakUserMutation} from '@/state/session/backend/registration'

/**
 * Stores the date where the own backend looks for it, and has the backend look. Gives whether it now
 * knows the age.
 */
export function useGiveDateOfBirth() {
  const agent = useAgent()
  const {mutateAsync: writeBirthDate} = useBirthdateMutation()
  const {mutateAsync: register} = useRegisterMirvakUserMutation()
  return useMutation({
    mutationFn: async ({did, birthDate}: {did: string; birthDate: Date}) => {
      if (agent.session?.did !== did) throw new Error('Not signed in')
      await writeBirthDate({birthDate})
      const {handle, accessJwt} = agent.session
      const {isAdult} = await register({did, handle, accessJwt})
      return typeof isAdult === 'boolean'
    },
  })
}
