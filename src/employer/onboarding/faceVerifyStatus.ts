import { LoadedHolder, loading } from '../../net/index.ts';
import { FaceVerifyStatus } from '../../records/faceVerify.ts';
import { record } from '../../records/index.ts';
import { pageHolder } from '../../state/index.ts';
import { FaceVerifyApi } from '../../subjects/account/FaceVerifyApi.ts';

class FaceVerifyStatusState extends record('FaceVerifyStatusState', { data: FaceVerifyStatus, ...loading }) {}

/** How the check of the recruiter's identity stands, and how candidates see the name that it brought. */
class FaceVerifyStatusHolder extends LoadedHolder<FaceVerifyStatusState> {
  protected async fetch() {
    return { data: (await FaceVerifyApi.getStatus()).data };
  }

  setNameDisplay = async (real_name_display: number): Promise<void> => {
    await this.change(
      () => FaceVerifyApi.setNameDisplay(real_name_display),
      (check) => check.with({ real_name_display }),
    );
    // The service makes the name.
    void this.load();
  };
}

export const faceVerifyStatusProvider = pageHolder(
  (ref) => new FaceVerifyStatusHolder(ref, new FaceVerifyStatusState()),
  (holder) => holder.load(),
);

export const refreshFaceVerifyStatus = (): Promise<boolean> => faceVerifyStatusProvider.holder.load();
