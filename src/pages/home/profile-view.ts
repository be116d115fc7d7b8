import { Service, inject } from '@angular/core';
import { Navigation } from '../../core/navigation';
import { type CallOptions, Server } from '../../core/server';
import { Session } from '../../core/session';
import { ProfileProvider } from '../../services/profile-provider';

/** Opens an administrator's view of somebody who was found or stands in a list. */
@Service()
export class ProfileView {
  private readonly dprofile = inject(ProfileProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private asked = 0;

  /** Returns the server's answer, unless the user has left the list or chosen somebody else. */
  async open(stuid: string, key: 'stu' | 'emp', options?: CallOptions) {
    const asked = ++this.asked;
    const screen = this.navigation.here();
    const { uniqueid, user_type, access_token } = await this.session.user();
    const profile_detail = await this.server.load(
      () => this.dprofile.getProfileData(uniqueid, user_type, access_token, stuid, key),
      {
        failure: 'stay',
        ...options,
        isWanted: () => asked === this.asked && this.navigation.here() === screen,
      },
    );
    if (profile_detail?.mstatus === '200') {
      await this.navigation.push('AdminStuAlldetailsPage', {
        profile_detail,
        utype: 'admin',
        stuid,
        key,
      });
    }
    return profile_detail;
  }
}
