import { useWatch } from '../pages/index.ts';
import { candidateVipStatusProvider } from '../subjects/membership/candidateVipStatus.ts';
import { useNewDay } from '../ui/useNewDay.ts';

/** The candidate's membership, as long as it is in force. */
export function useMembership() {
  const status = useWatch(candidateVipStatusProvider, ({ data }) => data);
  useNewDay(() => candidateVipStatusProvider.invalidate());
  return status?.is_vip && status.is_active ? status : null;
}
